import { useEffect, useRef } from 'preact/hooks';
import { cleanHtml } from './cleanHtml';
import styles from './HtmlText.module.css';

/** A formatted text that came from outside. */
export function HtmlText({ html }: { html: string }) {
  const place = useRef<HTMLDivElement>(null);
  useEffect(() => {
    let isWanted = true;
    void cleanHtml(html).then((clean) => isWanted && place.current?.replaceChildren(clean));
    return () => {
      isWanted = false;
    };
  }, [html]);
  return <div ref={place} class={styles.text} />;
}
