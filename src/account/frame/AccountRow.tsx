import type { ComponentChildren } from 'preact';
import { IconMark } from '../../widgets/icons/IconMark';
import { ListRow } from '../../widgets/sections/ListRow';

interface AccountRowProps {
  icon: ComponentChildren;
  title: string;
  subtitle?: string;
  onTap: () => unknown;
}

/** Something to tap on an account page. */
export function AccountRow({ icon, title, subtitle, onTap }: AccountRowProps) {
  return <ListRow mark={<IconMark isSquare>{icon}</IconMark>} title={title} note={subtitle} onTap={onTap} />;
}
