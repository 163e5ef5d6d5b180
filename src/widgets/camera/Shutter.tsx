import styles from './Shutter.module.css';

interface ShutterProps {
  /** What a tap does: take a photo, begin a film, or end it. */
  takes: 'photo' | 'film' | 'stop';
  label: string;
  isReady: boolean;
  onTap: () => void;
}

/** The large button beneath what the camera sees. */
export function Shutter({ takes, label, isReady, onTap }: ShutterProps) {
  return (
    <button type="button" class={styles[takes]} aria-label={label} disabled={!isReady} onClick={onTap} />
  );
}
