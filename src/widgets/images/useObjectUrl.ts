import { useEffect, useState } from 'preact/hooks';

/** An address under which an `<img>` can show a picture that is only in memory; nothing at the first drawing. */
export function useObjectUrl(picture: BlobPart): string | undefined {
  const [address, setAddress] = useState<string>();
  useEffect(() => {
    const url = URL.createObjectURL(new Blob([picture]));
    setAddress(url);
    return () => URL.revokeObjectURL(url);
  }, [picture]);
  return address;
}
