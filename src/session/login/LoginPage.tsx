/*
 * Draws the sign-in form and hands what is typed or tapped to a LoginStore, which holds the texts
 * and decides what happens next. The main button has two meanings: it asks for a code, or signs in
 * with the one typed. The field for the code and the button for another one show while
 * store.sentCode holds a value, so changing the number hides them and typing it back brings them
 * up again. When the page opens, a token in its address goes to the store, which then signs in
 * without a typed code.
 */
import { useEffect, useRef } from 'preact/hooks';
import { ApiClient } from '../../backend/ApiClient';
import { trackScreen } from '../../backend/tracking';
import { AppConfig } from '../../core/AppConfig';
import { container } from '../../core/Container';
import { splitAddress } from '../../core/navigation/address';
import { Navigator } from '../../core/navigation/Navigator';
import type { PageProps } from '../../core/navigation/route';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { minutesAndSeconds } from '../../core/values/minutesAndSeconds';
import { AppInfoService } from '../../platform/AppInfoService';
import { AppTextField } from '../../widgets/fields/AppTextField';
import { msisdnMask } from '../../widgets/fields/msisdnMask';
import { HeaderBackButton } from '../../widgets/frames/HeaderBackButton';
import { PageFrame } from '../../widgets/frames/PageFrame';
import { ActionButton, PlainActionButton } from '../../widgets/sheets/ActionButton';
import { useEntry } from '../../widgets/stack/EntryContext';
import { useStore } from '../../widgets/useStore';
import { LoginApi } from './LoginApi';
import styles from './LoginPage.module.css';
import { LoginStore } from './LoginStore';

export function LoginPage({ query }: PageProps) {
  const store = useStore(makeStore);
  const { id, address } = useEntry();
  const { token } = query;

  // The empty dependency list makes this run once per mount. A second run would start the login
  // anew: initLoginPage logs out a customer it finds in the store and would resolve the link
  // again.
  useEffect(() => {
    container.get(ApiClient).openWayAhead();
    trackScreen('login', 'LoginPage');
    // Whoever sees the address later, or goes back to it, must not be able to sign in with it.
    if (token) container.get(Navigator).rewriteAddress(id, splitAddress(address).path);
    // The token was read from the query during rendering, so it is still at hand after the address
    // has lost it. Without one the store looks for a code that was sent before the app was ended.
    void store.initLoginPage(token);
  }, []);

  // Signing in hangs on the button's onTap. The form's own submission is prevented, since the
  // browser would otherwise load the page anew and lose what was typed.
  return (
    <PageFrame>
      <div class={styles.scene}>
        <div class={styles.picture} />
        <HeaderBackButton color="white" />
      </div>
      <form class={styles.card} noValidate onSubmit={(event) => event.preventDefault()}>
        <h1 class={styles.title}>{translate('LOGINPAGE.AUTHENTICATION')}</h1>
        <AppTextField
          label={translate('LOGINPAGE.MSISDN')}
          value={store.msisdn}
          onChange={() => store.msisdnTyped()}
          error={store.msisdnError.value}
          mask={msisdnMask(store.msisdnMask)}
          icon="user"
          inputMode="tel"
          autoComplete="tel-national"
        />
        {store.sentCode.value ? (
          <CodeField store={store} />
        ) : (
          <p class={styles.hint}>{translate('LOGINPAGE.WELCOME')}</p>
        )}
        <ActionButton
          label={translate('LOGINPAGE.DO_CONNECT')}
          onTap={() => store.submitLogin()}
          filled
          isLarge
          submitsForm
        />
        {store.sentCode.value && <ResendButton store={store} />}
      </form>
    </PageFrame>
  );
}

function makeStore(): LoginStore {
  const api = new LoginApi(container.get(ApiClient), container.get(AppInfoService));
  return new LoginStore(api, container.get(StoreData), container.get(AppConfig));
}

function CodeField({ store }: { store: LoginStore }) {
  const field = useRef<HTMLDivElement>(null);
  // Read here and not in LoginPage, so that each tick of the countdown draws this part again and
  // not the whole form.
  const secondsLeft = store.codeExpiry.secondsLeft.value;
  // Each code that is sent makes a new sentCode object, so the focus returns to this field after a
  // resend too, not just when the field first appears.
  useEffect(() => field.current?.querySelector('input')?.focus(), [store.sentCode.value]);
  // At zero the field stays and the text below it changes, because the end of the countdown
  // empties the typed code but leaves sentCode as it is.
  return (
    <div ref={field} class={styles.code}>
      <p class={styles.hint} role="status">
        {translate('LOGINPAGE.OPEN_LINK_TO_CONFIRM_AUTHENTICATION')}
      </p>
      <AppTextField
        label={translate('LOGINPAGE.RECEIVED_CODE')}
        value={store.code}
        onChange={() => store.codeTyped()}
        error={store.codeError.value}
        mask="0 0 0 0"
        icon="lock"
        inputMode="numeric"
        autoComplete="one-time-code"
      />
      <p class={styles.hint}>
        {secondsLeft > 0
          ? `${translate('LOGINPAGE.CODE_EXPIRY_IN')} ${minutesAndSeconds(secondsLeft)}`
          : translate('LOGINPAGE.CODE_EXPIRED')}
      </p>
    </div>
  );
}

function ResendButton({ store }: { store: LoginStore }) {
  // The first code starts no pause, so it can be replaced at once. After that replacement the
  // count begins at 59, and the button has no onTap until it reaches zero.
  const seconds = store.resendPause.secondsLeft.value;
  return seconds > 0 ? (
    <PlainActionButton label={translate('LOGINPAGE.RESEND_CODE_IN', { params: { seconds } })} />
  ) : (
    <PlainActionButton label={translate('LOGINPAGE.RESEND_CODE')} onTap={() => store.sendOTP()} />
  );
}
