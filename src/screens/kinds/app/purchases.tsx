import { useMemo, useState } from 'preact/hooks';
import { translate } from '../../../core/translations/translate';
import { type Fields, fieldsOf, textOf } from '../../../core/values/fieldReaders';
import { homeNumberPattern, isHomeNumber } from '../../../payment/receiver/homeNumbers';
import { ReceiverChoice } from '../../../payment/receiver/ReceiverChoice';
import { ReceiverPage } from '../../../payment/receiver/ReceiverPage';
import { fromScript, toScript } from '../../../script';
import { BundlePage } from '../../../telco/purchases/bundles/BundlePage';
import type { BundleRange, BundleRangeName } from '../../../telco/purchases/bundles/bundleRanges';
import { findOffersFor } from '../../../telco/purchases/offers/findOffersFor';
import { type AttributeType, node, required, text, textValue, value } from '../../format/attributes';
import { drawNode } from '../../format/drawNode';
import { kind, type ScreenKind } from '../../format/kind';
import { useVariables } from '../../format/useVariables';

/** An object, or a script that makes one. */
const fields: AttributeType<Fields> = (raw, place) => fieldsOf(fromScript(value(raw, place)));

const attributes = {
  tags: textValue,
  favKey: textValue,
  headingText: textValue,
  title: textValue,
  recapOptions: fields,
  resumeTitle: textValue,
  wallet: textValue,
  paymentKey: textValue,
  queries: fields,
  screen: textValue,
  screenName: textValue,
  packageType: textValue,
};

type Attributes = { readonly [Name in keyof typeof attributes]: ReturnType<(typeof attributes)[Name]> };

/** The app's own page for a range of bundles. What the element says takes the place of what the range has. */
function bundlePage(
  rangeOf: (node: Attributes) => BundleRangeName,
  settings: Partial<BundleRange> = {},
): ScreenKind {
  return kind(attributes, (node) => {
    const range = rangeOf(node);
    return (
      <BundlePage
        key={range}
        range={range}
        settings={{ ...settings, ...readSettings(node), ...(range === 'mix' && readVisit(node)) }}
        query={given(node.queries, textOf)}
      />
    );
  });
}

export const WuruMixBundleWrapper = bundlePage(() => 'mix');
export const WuruDataBundleWrapper = bundlePage(() => 'data');
export const WuruTravelBundleWrapper = bundlePage(() => 'travel', {
  tags: 'DATA,BY_ZMY',
  favKey: 'FAVS.SERVICES.DATA',
  paymentKey: 'DATA',
});
export const WuruRoamingBundleWrapper = bundlePage(({ packageType }) =>
  packageType?.toUpperCase() === 'DATA' ? 'roamingData' : 'roamingVoice',
);

/** Asks for whom, and leaves all else to the elements within: they find the receiver as `_selected`. */
export const WuruBuyWrapper = kind(
  { child: node, title: required(text), favKey: required(text), tags: text },
  ({ child, title, favKey, tags }, place) => {
    const [choice] = useState(
      () =>
        new ReceiverChoice(() => ({
          favoritesKey: favKey,
          numberPattern: homeNumberPattern(),
          takesMyself: true,
          check: async (receiver) => {
            const problem = await findProblem(receiver.msisdn, tags);
            return problem ?? receiver;
          },
        })),
    );
    const { msisdn, name } = choice.receiver.value ?? {};
    const selected = useMemo(() => toScript({ msisdn, name }), [msisdn, name]);
    const within = useVariables(place, { _selected: selected });
    return (
      <ReceiverPage title={title} choice={choice}>
        {() => drawNode(child, within)}
      </ReceiverPage>
    );
  },
);

/** Why there is nothing to sell to a number. */
async function findProblem(msisdn: string, tags: string | undefined): Promise<string | undefined> {
  if (tags === undefined)
    return isHomeNumber(msisdn) ? undefined : translate('BUY_FORFAIT_AND_DATA.UNAUTHORIZED_NUMBER');
  const offers = await findOffersFor(msisdn, tags);
  return typeof offers === 'string' ? offers : undefined;
}

function readSettings(node: Attributes): Partial<BundleRange> {
  const { title, resumeTitle, headingText: heading, tags, favKey, paymentKey, wallet, recapOptions } = node;
  const texts = {
    ...{ title, resumeTitle, heading, tags, favKey, paymentKey, wallet },
    successEvent: recapOptions.successEvent,
    failureEvent: recapOptions.failureEvent,
    successTitle: recapOptions.title,
  };
  return given(texts, textOf);
}

/** As visits of the page are counted. */
function readVisit({ screen = 'dalvo', screenName = 'DalvoPage' }: Attributes): Partial<BundleRange> {
  return { screen: [screen, screenName] };
}

/** Only the fields that hold something readable. */
function given<T>(record: Fields, read: (value: unknown) => T | undefined): Record<string, T> {
  const entries = Object.entries(record).flatMap(([name, value]) => {
    const found = read(value);
    return found === undefined ? [] : [[name, found] as const];
  });
  return Object.fromEntries(entries);
}
