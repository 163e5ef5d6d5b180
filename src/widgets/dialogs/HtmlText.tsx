import { useEffect, useRef } from 'preact/hooks';
import { debugLog } from '../../core/debugLog';
import { cleanHtml, plainText } from './cleanHtml';
import styles from './HtmlText.module.css';

/** A formatted text that came from outside. */
export function HtmlText({ html }: { html: string }) {
  const place = useRef<HTMLDivElement>(null);
  useEffect(() => {
    let isWanted = true;
    const show = (content: Node) => isWanted && place.current?.replaceChildren(content);
    cleanHtml(html).then(show, (error) => {
      debugLog('A formatted text is shown as a plain one', error);
      show(plainText(html));
    });
    return () => {
      isWanted = false;
    };
  }, [html]);
  return <div ref={place} class={styles.text} />;
}
