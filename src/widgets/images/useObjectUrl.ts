import { useEffect, useState } from 'preact/hooks';

/** An address under which the page can show what is only in memory; nothing at the first drawing. */
export function useObjectUrl(content: BlobPart): string | undefined {
  const [address, setAddress] = useState<string>();
  useEffect(() => {
    // iPhones play no film without being told its kind, which a file knows.
    const url = URL.createObjectURL(content instanceof Blob ? content : new Blob([content]));
    setAddress(url);
    return () => URL.revokeObjectURL(url);
  }, [content]);
  return address;
}
