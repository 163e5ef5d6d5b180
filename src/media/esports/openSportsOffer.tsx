/*
 * Opens an offer's own link, or the live channels where it has none, under the offer's name. Only
 * an offer that asks for it gets the customer's language, time zone and number added to its link.
 */
import { container } from '../../core/Container';
import { joinQuery, queryText } from '../../core/navigation/address';
import { SettingsStore } from '../../core/SettingsStore';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { HOME_CODE } from '../../core/values/phoneNumber';
import { timeZoneName } from '../../platform/timeZoneName';
import { customOpen } from '../../widgets/browser/customOpen';
import { PageHeader } from '../../widgets/frames/PageHeader';
import type { SportsOffer } from './SportsOffer';

const LIVE_CHANNELS = '/e-sports/streaming';

export async function openSportsOffer(offer: SportsOffer): Promise<void> {
  const { link = LIVE_CHANNELS, addQueryParams } = offer;
  const name = offerName(offer);
  await customOpen(addQueryParams ? joinCustomer(link) : link, {
    screenName: name,
    title: name,
    appBar: <PageHeader title={name} />,
  });
}

export function offerName({ title, label }: SportsOffer): string {
  return translate(title, { fallbackKey: label });
}

/** Tells a partner's page who comes. */
export function joinCustomer(link: string): string {
  // Splits before the #, which stays with its fragment: '/?season=3#teams' gives '/?season=3' and
  // '#teams'. The query must go between them, since whatever follows the # belongs to the fragment
  // and isn't sent to the server.
  const [address = '', ...place] = link.split(/(?=#)/);
  const number = `+${HOME_CODE}${container.get(StoreData).ownNumber}`;
  const customer = queryText({
    lang: container.get(SettingsStore).currentLanguage,
    time: timeZoneName(),
    userid: number,
    msisdn: number,
  });
  return joinQuery(address, customer) + place.join('');
}
