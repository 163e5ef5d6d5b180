/** What sending the form does. */
interface RegistrationMode {
  /** As the back end calls it. */
  code: 'OTT' | 'SOM' | 'IDENTIF_ZMY' | 'IDENTIF';
  /** About the money account, or only the phone line? */
  kind: 'ZMY' | 'TELCO';
  /** The keys of what the customer reads when it is done. */
  successText: string;
  successButton: string;
}

interface Registrant {
  /** Opens an account; otherwise somebody proves who he or she is. */
  isSubscription: boolean;
  /** Of another class than the operator's own customers. */
  isOtt: boolean;
  hasMoneyAccount: boolean;
}

const MODES: Record<RegistrationMode['code'], Omit<RegistrationMode, 'code'>> = {
  OTT: {
    kind: 'TELCO',
    successText: 'SELF_SUBSCRIPTION.SUCESS_SUBS',
    successButton: 'SELF_SUBSCRIPTION.EXIT_SELF',
  },
  SOM: {
    kind: 'ZMY',
    successText: 'SELF_SUBSCRIPTION.SUBSCRIPTION_SUCCES',
    successButton: 'CONTINUE_BUTTON',
  },
  IDENTIF_ZMY: {
    kind: 'ZMY',
    successText: 'SELF_SUBSCRIPTION.SUCCESS_IDENTIFICATION',
    successButton: 'CONTINUE_BUTTON',
  },
  IDENTIF: {
    kind: 'TELCO',
    successText: 'SELF_SUBSCRIPTION.SUCCESS_IDENTIFICATION',
    successButton: 'CONTINUE_BUTTON',
  },
};

export function registrationMode({ isSubscription, isOtt, hasMoneyAccount }: Registrant): RegistrationMode {
  const subscription = isOtt ? 'OTT' : 'SOM';
  const identification = hasMoneyAccount ? 'IDENTIF_ZMY' : 'IDENTIF';
  const code = isSubscription ? subscription : identification;
  return { code, ...MODES[code] };
}
