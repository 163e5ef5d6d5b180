import type { Signal } from '@preact/signals';
import { useEffect, useRef } from 'preact/hooks';
import { AppTextField } from '../fields/AppTextField';
import { AppIcon } from '../icons/AppIcon';
import { Spoken } from '../Spoken';
import { Spinner } from '../wait/Spinner';
import { HeaderBackButton } from './HeaderBackButton';
import styles from './SearchHeader.module.css';

interface SearchHeaderProps {
  hint: string;
  value: Signal<string>;
  onChange: (text: string) => void;
  isSearching?: boolean;
}

/** The keyboard comes once the page has arrived. */
const FOCUS_DELAY_MS = 500;

/** Heads a page that is there to find something. */
export function SearchHeader({ hint, value, onChange, isSearching = false }: SearchHeaderProps) {
  const field = useRef<HTMLInputElement | HTMLTextAreaElement>(null);
  useEffect(() => {
    const timer = setTimeout(() => field.current?.focus(), FOCUS_DELAY_MS);
    return () => clearTimeout(timer);
  }, []);
  return (
    <search class={styles.header}>
      <h1 class={styles.name}>
        <Spoken>{hint}</Spoken>
      </h1>
      <HeaderBackButton />
      <AppTextField
        label=""
        hint={hint}
        value={value}
        onChange={onChange}
        prefix={isSearching ? <Spinner size={20} /> : <AppIcon name="search" size={20} />}
        inputMode="search"
        control={field}
      />
    </search>
  );
}
