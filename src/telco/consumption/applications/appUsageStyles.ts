import { translate } from '../../../core/translations/translate';

/** By which people know an application. */
interface AppUsageStyle {
  /** A glyph of the Ionicons. */
  logo: string;
  color: string;
}

const FACEBOOK = { logo: 'logo-facebook', color: '#3b5998' };
const CORVANE = { logo: 'radio', color: 'var(--color-primary)' };

const STYLES: Readonly<Record<string, AppUsageStyle>> = {
  "what's_app": { logo: 'logo-whatsapp', color: '#00b32c' },
  "what's_app_voip": { logo: 'logo-whatsapp', color: '#00b32c' },
  'google/youtube': { logo: 'logo-google', color: '#dd5144' },
  facebook: FACEBOOK,
  amazon: { logo: 'logo-amazon', color: '#e47911' },
  youtube_tls: { logo: 'logo-youtube', color: '#dd5144' },
  apple: { logo: 'logo-apple', color: '#5b6770' },
  mozilla: { logo: 'logo-firefox', color: '#f62336' },
  facebook_streaming: FACEBOOK,
  facebook_messenger: { logo: 'chatbubble-ellipses', color: '#3b5998' },
  facebook_voip: FACEBOOK,
  tiktok: { logo: 'logo-tiktok', color: '#010101' },
  linkedin: { logo: 'logo-linkedin', color: '#0e76a8' },
  instagram: { logo: 'logo-instagram', color: '#8a3ab9' },
  corvaneportal: CORVANE,
  corvane: CORVANE,
  yahoo: { logo: 'logo-yahoo', color: '#720e9e' },
  twitter: { logo: 'logo-twitter', color: '#00acee' },
  skype: { logo: 'logo-skype', color: '#00aff0' },
  snapchat: { logo: 'logo-snapchat', color: '#fffc00' },
  paypal: { logo: 'logo-paypal', color: '#3b7bbf' },
  pinterest: { logo: 'logo-pinterest', color: '#3b7bbf' },
};

const OTHER: AppUsageStyle = { logo: 'at', color: '#4bb4e6' };

export function appUsageStyle(application: string): AppUsageStyle {
  const key = application.toLowerCase();
  return Object.hasOwn(STYLES, key) ? STYLES[key]! : OTHER;
}

/** The back end's own word for it, where the app has no better one. */
export function appName(application: string): string {
  const key = `SUIVI_CONSO_PAGE.APPLICATION.${application.toLowerCase()}`;
  return translate(key, { fallbackKey: application.replaceAll('_', ' ') });
}
