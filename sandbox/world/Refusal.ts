export interface Texts {
  fr: string;
  en: string;
}

/** How the back end says no. The app knows the code; the text is for the customer. */
export class Refusal extends Error {
  constructor(
    readonly code: string,
    readonly texts: Texts,
    readonly status: 400 | 401 | 403 | 404 | 500 = 400,
  ) {
    super(code);
  }

  textIn(language: keyof Texts): string {
    return `CODE:${this.code};MESSAGE:${this.texts[language]}`;
  }
}

/** The money platform's own way to say that a number holds no account. */
export class NoMoneyAccount extends Refusal {
  constructor() {
    super('99033', {
      fr: 'Ce numéro n’a pas de compte Corvane Money.',
      en: 'This number has no Corvane Money account.',
    });
  }

  override textIn(language: keyof Texts): string {
    return `${this.code};${this.texts[language]}`;
  }
}
