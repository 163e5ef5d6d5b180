import type { CSSProperties } from 'preact';
import { useRef, useState } from 'preact/hooks';
import { afterFrame } from '../../platform/frames';
import styles from './Slider.module.css';

interface SliderProps {
  min: number;
  max: number;
  value: number;
  /** How many steps lie between the ends; it moves freely without. */
  divisions?: number;
  /** Shown above the thumb while it is moved. */
  label?: string;
  activeColor?: string;
  inactiveColor?: string;
  thumbColor?: string;
  disabled?: boolean;
  /** What is set here, for those who can't see it. */
  name?: string;
  onChange: (value: number) => void;
}

export function Slider(props: SliderProps) {
  const {
    min,
    max,
    value,
    divisions,
    label,
    activeColor,
    inactiveColor,
    thumbColor,
    disabled,
    name,
    onChange,
  } = props;
  const [isMoving, setMoving] = useState(false);
  const latest = useRef(value);
  latest.current = value;
  const share = max > min ? (value - min) / (max - min) : 0;
  const look = {
    '--share': share,
    '--active': activeColor,
    '--inactive': inactiveColor,
    '--thumb': thumbColor,
  } as CSSProperties;
  return (
    <div class={styles.slider} style={look}>
      {isMoving && label && <output class={styles.label}>{label}</output>}
      <input
        type="range"
        aria-label={name || label}
        min={min}
        max={max}
        step={divisions ? (max - min) / divisions : 'any'}
        value={value}
        disabled={disabled}
        onPointerDown={() => setMoving(true)}
        onPointerUp={() => setMoving(false)}
        onInput={({ currentTarget }) => onChange(currentTarget.valueAsNumber)}
        onChange={({ currentTarget }) => {
          // Where nobody has taken the new value over, the thumb goes back.
          afterFrame(() => {
            currentTarget.valueAsNumber = latest.current;
          });
        }}
      />
    </div>
  );
}
