import { StackView } from '../widgets/stack/StackView';
import { NetworkBanner } from './events/NetworkBanner';

export function AppRoot() {
  return (
    <>
      <NetworkBanner />
      <StackView />
    </>
  );
}
