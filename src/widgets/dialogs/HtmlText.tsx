import { useLayoutEffect, useRef } from 'preact/hooks';
import { debugLog } from '../../core/debugLog';
import { cleanHtml, plainText } from './cleanHtml';
import styles from './HtmlText.module.css';

interface HtmlTextProps {
  html: string;
  /** Nobody but the operator writes it: its links may open any app. */
  isOwn?: boolean;
}

/** A formatted text that came from outside. */
export function HtmlText({ html, isOwn }: HtmlTextProps) {
  const place = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    let isWanted = true;
    const show = (content: Node) => isWanted && place.current?.replaceChildren(content);
    // While the code that cleans is on its way, the words keep their place: nothing beneath them may jump.
    show(plainText(html));
    cleanHtml(html, isOwn).then(show, (error) => debugLog('A formatted text stays a plain one', error));
    return () => {
      isWanted = false;
    };
  }, [html, isOwn]);
  return <div ref={place} class={styles.text} />;
}
