import type { ApiClient, Query } from '../../../backend/ApiClient';
import { Loaded } from '../../../backend/Loaded';
import { reasonOf } from '../../../backend/reasonOf';
import { type Fields, numberOf, readRows, textOf } from '../../../core/values/fieldReaders';
import { parseKeyValueList } from '../../../core/values/parseKeyValueList';
import { pathSegment } from '../../../core/values/pathSegment';

/** A node of what the operator sells: a group of offers, such as a week's or a country's, or an offer. */
export interface ServiceNode {
  id: string;
  title: string;
  /** What it gives, for how long and at what price. */
  data: Fields;
  /** The codes by which it is bought, in one text; none for a group. */
  ipp?: string;
  /** What lies in a group. It is loaded when the customer first opens it, and kept. */
  children: Loaded<readonly ServiceNode[]>;
}

/** The uppermost nodes with all of these tags, "DATA,BY_ZMY". With a number, those that it may buy. */
export async function fetchServicesByTag(
  api: ApiClient,
  tags: string,
  msisdn?: string,
): Promise<readonly ServiceNode[]> {
  const path = `/services/${pathSegment(tags).replaceAll('%2C', ',')}/tag`;
  const query = { base: false, msisdn, ignore: msisdn === undefined ? undefined : true };
  return fetchNodes(api, path, query, msisdn);
}

async function fetchNodes(
  api: ApiClient,
  path: string,
  query: Query,
  msisdn?: string,
): Promise<readonly ServiceNode[]> {
  const rows = readRows(await api.getJson(path, { query }), (row) => readNode(api, row, msisdn));
  return rows
    .filter(({ state }) => state === 'ENABLED')
    .sort((a, b) => a.weight - b.weight)
    .map(({ node }) => node);
}

function readNode(api: ApiClient, { id, title, state, weight, data, action }: Fields, msisdn?: string) {
  const parent = textOf(id);
  if (!parent) return undefined;
  const node: ServiceNode = {
    id: parent,
    title: textOf(title) ?? '',
    data: parseKeyValueList(textOf(data)),
    ipp: textOf(parseKeyValueList(textOf(action)).ipp),
    children: new Loaded(
      () => fetchNodes(api, '/services', { parent, msisdn }, msisdn),
      (error) => reasonOf(error, '', 'BUY_FORFAIT_AND_DATA.OFFERS_FAILED'),
    ),
  };
  return { node, state, weight: numberOf(weight) ?? Number.MAX_SAFE_INTEGER };
}
