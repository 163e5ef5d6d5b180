/*
 * Turns a range, form or group into a `PageSpec` by pairing a shared lazy loader with settings.
 * Rows for different offers thus open the same page class, which tells them apart by its settings
 * alone.
 */
import type { PageSpec } from '../../core/navigation/route';
import type { AirtimeFormName } from '../../telco/purchases/airtime/airtimeForms';
import type { BundleRangeName } from '../../telco/purchases/bundles/bundleRanges';
import type { ServiceGroup } from '../../telco/ServicesOfKindPage';
import { withSettings } from './rows';

const loadBundlePage = () => import('../../telco/purchases/bundles/BundlePage').then((it) => it.BundlePage);

/** All bundles are sold on one page. */
export function bundlePage(range: BundleRangeName): PageSpec {
  return withSettings(loadBundlePage, { range });
}

const loadAirtimePage = () =>
  import('../../telco/purchases/airtime/AirtimePage').then((it) => it.AirtimePage);

/**
 * Without a `landlineForm` the setting is still there, but undefined, so the page has to expect
 * that.
 */
export function airtimePage(form: AirtimeFormName, landlineForm?: AirtimeFormName): PageSpec {
  return withSettings(loadAirtimePage, { form, landlineForm });
}

const loadServicesPage = () => import('../../telco/ServicesOfKindPage').then((it) => it.ServicesOfKindPage);

export function servicesPage(kind: ServiceGroup): PageSpec {
  return withSettings(loadServicesPage, { kind });
}
