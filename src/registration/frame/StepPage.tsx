import type { ComponentChildren } from 'preact';
import { useEffect, useRef, useState } from 'preact/hooks';
import { trackScreen } from '../../backend/tracking';
import { container } from '../../core/Container';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { BasicPage } from '../../widgets/frames/BasicPage';
import { PageHeader } from '../../widgets/frames/PageHeader';
import { ActionButtonRow } from '../../widgets/sheets/ActionButtonRow';
import { useStepsBack } from '../../widgets/stack/useStepsBack';
import { StepBar } from '../../widgets/steps/StepBar';
import type { Steps } from '../answers/Steps';
import { isAskedToQuit, quitRegistration } from './quitRegistration';
import styles from './StepPage.module.css';

interface StepPageProps {
  /** Opens an account; otherwise somebody proves who he or she is. */
  isSubscription: boolean;
  steps: Steps;
  opensAllSteps?: boolean;
  onContinue: () => Promise<unknown>;
  /** The key of what is asked before somebody gives up. */
  quitQuestion: string;
  /** The step that is shown. */
  children: ComponentChildren;
}

/** What both registration forms have around their steps. */
export function StepPage({
  isSubscription,
  steps,
  opensAllSteps,
  onContinue,
  quitQuestion,
  children,
}: StepPageProps) {
  const storeData = container.get(StoreData);
  const [back] = useState(() => ({
    // The arrow and the phone's "back" would lose everything as well.
    get hasStepBack() {
      return steps.hasStepBack || isAskedToQuit(storeData);
    },
    goBack: () => steps.goBack() || quitRegistration(storeData, quitQuestion),
  }));
  const body = useRef<HTMLDivElement>(null);
  const step = steps.current.value;
  useEffect(() => {
    if (isSubscription) trackScreen('selfSubscriptionPage', 'SelfSubscriptionPage');
    else trackScreen('selfIdentificationPage', 'selfIdentificationPage');
  }, []);
  useStepsBack(back);
  useEffect(() => body.current?.closest('main')?.scrollTo(0, 0), [step]);

  async function goOn(): Promise<void> {
    await onContinue();
    if (steps.current.peek() > step) return;
    // An earlier step may have opened, which begins at its top.
    requestAnimationFrame(() => requestAnimationFrame(() => showGap(body.current)));
  }

  return (
    <BasicPage
      header={
        <PageHeader
          title={translate(isSubscription ? 'SELF_SUBSCRIPTION.TITLE_S' : 'SELF_SUBSCRIPTION.TITLE_I')}
        />
      }
      bottom={
        <ActionButtonRow
          quitLabel={translate(step > 0 ? 'PREVIOUS' : 'QUIT')}
          continueLabel={translate(steps.isLast ? 'VALIDATE' : 'NEXT')}
          onQuit={back.goBack}
          onContinue={goOn}
        />
      }
    >
      <div ref={body} class={styles.body}>
        <StepBar
          count={steps.count}
          current={step}
          opensAll={opensAllSteps}
          onOpen={(chosen) => steps.show(chosen)}
        />
        {children}
      </div>
    </BasicPage>
  );
}

/** Fields say what is wrong with them. Of the photos and the terms only a toast tells, and they may be out of sight. */
function showGap(body: HTMLElement | null): void {
  const gap = body?.querySelector('[role=alert]')?.parentElement ?? body?.querySelector('[data-toast-tells]');
  gap?.scrollIntoView({ block: 'center' });
}
