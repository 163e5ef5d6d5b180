import type { PDFDocumentProxy } from 'pdfjs-dist/legacy/build/pdf.mjs';
import { useEffect, useRef, useState } from 'preact/hooks';
import { debugLog } from '../../core/debugLog';
import styles from './PdfView.module.css';

/** Enough to read small print when two fingers spread the page, and still little for a small phone's memory. */
const WIDTH_PX = 1200;

/** Drawn only while it is near: a long statement would fill the phone's memory. */
export function PdfPageView({ pdf, number }: { pdf: PDFDocumentProxy; number: number }) {
  const place = useRef<HTMLDivElement>(null);
  const [isNear, setNear] = useState(false);
  useEffect(() => {
    const observer = new IntersectionObserver(([entry]) => setNear(entry?.isIntersecting === true), {
      rootMargin: '100%',
    });
    observer.observe(place.current as Element);
    return () => observer.disconnect();
  }, []);
  return (
    <div ref={place} class={styles.page}>
      {isNear && <PageCanvas pdf={pdf} number={number} />}
    </div>
  );
}

function PageCanvas({ pdf, number }: { pdf: PDFDocumentProxy; number: number }) {
  const canvas = useRef<HTMLCanvasElement>(null);
  useEffect(() => {
    if (canvas.current) drawPage(pdf, number, canvas.current).catch(noteFailure);
  }, [pdf, number]);
  return <canvas ref={canvas} role="img" />;
}

async function drawPage(pdf: PDFDocumentProxy, number: number, canvas: HTMLCanvasElement): Promise<void> {
  const page = await pdf.getPage(number);
  const viewport = page.getViewport({ scale: WIDTH_PX / page.getViewport({ scale: 1 }).width });
  canvas.width = viewport.width;
  canvas.height = viewport.height;
  await page.render({ canvas, viewport }).promise;
  const words: string[] = [];
  const write = ({ items }: { items: { str?: string }[] }) => {
    words.push(...items.map(({ str = '' }) => str));
  };
  // `getTextContent` loops over this stream, which older phones can't.
  await page.streamTextContent().pipeTo(new WritableStream({ write }));
  canvas.ariaLabel = words.join(' ');
}

function noteFailure(error: unknown): void {
  debugLog('A page of the document could not be drawn', error);
}
