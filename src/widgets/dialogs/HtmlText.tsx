import { useLayoutEffect, useRef } from 'preact/hooks';
import { debugLog } from '../../core/debugLog';
import { cleanHtml, plainText } from './cleanHtml';
import styles from './HtmlText.module.css';

/** A formatted text that came from outside. */
export function HtmlText({ html }: { html: string }) {
  const place = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    let isWanted = true;
    const show = (content: Node) => isWanted && place.current?.replaceChildren(content);
    // While the code that cleans is on its way, the words keep their place: nothing beneath them may jump.
    show(plainText(html));
    cleanHtml(html).then(show, (error) => debugLog('A formatted text stays a plain one', error));
    return () => {
      isWanted = false;
    };
  }, [html]);
  return <div ref={place} class={styles.text} />;
}
