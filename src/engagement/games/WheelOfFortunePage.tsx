import { useEffect, useRef, useState } from 'preact/hooks';
import { trackScreen } from '../../backend/tracking';
import { container } from '../../core/Container';
import { isInSight, leavePage } from '../../core/navigation/navigation';
import type { PageProps } from '../../core/navigation/route';
import { SettingsStore } from '../../core/SettingsStore';
import { translate } from '../../core/translations/translate';
import { SegmentedTabs } from '../../widgets/choices/SegmentedTabs';
import { showTermsSheet } from '../../widgets/dialogs/showTermsSheet';
import { BasicPage } from '../../widgets/frames/BasicPage';
import { PageHeader } from '../../widgets/frames/PageHeader';
import { LoadedContent } from '../../widgets/sections/LoadedContent';
import { ActionButton } from '../../widgets/sheets/ActionButton';
import { TextButton } from '../../widgets/sheets/TextButton';
import { useEntry } from '../../widgets/stack/EntryContext';
import { showErrorToast } from '../../widgets/toasts/showErrorToast';
import { useStore } from '../../widgets/useStore';
import { PageSpinner } from '../../widgets/wait/PageSpinner';
import { GameCodesList } from './GameCodesList';
import { type GameTicket, JackpotRepository } from './JackpotRepository';
import { spinWheel } from './spinWheel';
import { WeekendWin } from './WeekendWin';
import styles from './WheelOfFortunePage.module.css';
import { WinGameBoard } from './WinGameBoard';

/** A link may bring a code with it. The back end writes the prizes: in another language they are asked for anew. */
export function WheelOfFortunePage({ params }: PageProps) {
  const { currentLanguage } = container.get(SettingsStore);
  useEffect(() => trackScreen('wheelOfForture', 'WheelOfFortunePage'), []);
  return <OpenGame key={currentLanguage} token={params.token} />;
}

function OpenGame({ token }: { token: string | undefined }) {
  const { handle } = useEntry();
  const game = useStore(
    () =>
      new WeekendWin(container.get(JackpotRepository), container.get(SettingsStore), () => isInSight(handle)),
  );
  const isOpen = game.availability.value;
  useEffect(() => void game.start(token), [game]);
  useEffect(() => {
    if (isOpen !== false) return;
    leavePage(handle);
    showErrorToast(translate('WEEKEND_WIN.CLOSED'));
  }, [isOpen]);
  return (
    <BasicPage header={<PageHeader title={translate('WEEKEND_WIN.TITLE')} />}>
      <LoadedContent loaded={game.availability} skeleton={<PageSpinner />} onRetry={() => game.start()}>
        {(isOpen) => isOpen && <Game game={game} />}
      </LoadedContent>
    </BasicPage>
  );
}

type Segment = 'PLAY' | 'CODES';

function Game({ game }: { game: WeekendWin }) {
  const [segment, setSegment] = useState<Segment>('PLAY');
  const show = (next: Segment) => {
    setSegment(next);
    void game.tickets.load();
  };
  const choose = (token: string) => {
    setSegment('PLAY');
    return game.choose(token);
  };
  return (
    <>
      <SegmentedTabs
        label={translate('WEEKEND_WIN.TITLE')}
        segments={[
          { key: 'PLAY', label: translate('WEEKEND_WIN.SEGMENT_PLAY') },
          { key: 'CODES', label: translate('WEEKEND_WIN.SEGMENT_CODES') },
        ]}
        selectedKey={segment}
        onChange={show}
      />
      <div class={styles.codes} hidden={segment !== 'CODES'}>
        <GameCodesList tickets={game.tickets} onSelect={choose} />
      </div>
      {/* Goes on turning behind the codes. */}
      <div hidden={segment !== 'PLAY'}>
        <PlayTab game={game} />
      </div>
    </>
  );
}

function PlayTab({ game }: { game: WeekendWin }) {
  const wheel = useRef<SVGSVGElement>(null);
  const play = () => game.play((gift, gifts) => spinWheel(wheel.current!, gift, gifts));
  const drawPlay = (tickets?: readonly GameTicket[]) => (
    <>
      {tickets?.length === 0 && !game.code.value ? (
        <p>{translate('WEEKEND_WIN.NO_CODES')}</p>
      ) : (
        <p class={styles.code}>{game.code}</p>
      )}
      <div class={styles.button}>
        <ActionButton
          label={translate('WEEKEND_WIN.PLAY', { params: { X: tickets?.length ?? 0 } })}
          onTap={game.mayPlay.value ? play : undefined}
          filled
          isLarge
        />
      </div>
    </>
  );
  return (
    <div class={styles.play}>
      <WinGameBoard wheel={wheel} gifts={game.gifts.value} />
      <LoadedContent loaded={game.tickets} skeleton={drawPlay()}>
        {drawPlay}
      </LoadedContent>
      <TextButton label={translate('WEEKEND_WIN.CGU')} endIcon="chevron-right" onTap={showTerms} />
    </div>
  );
}

function showTerms(): Promise<void> {
  const language = container.get(SettingsStore).currentLanguage.toUpperCase();
  return showTermsSheet('WEEKEND_WIN.CGU', `WEEKEND_WIN_CGU_${language}`);
}
