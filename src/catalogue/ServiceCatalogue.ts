import { loadOnTap } from '../backend/loadOnTap';
import { PushEnvironment, trackEvent } from '../backend/tracking';
import { customerClass } from '../core/customer';
import { debugLog } from '../core/debugLog';
import { NavDirection } from '../core/navigation/Navigator';
import { openRoute } from '../core/navigation/navigation';
import type { StoreData } from '../core/StoreData';
import type { AppInfoService } from '../platform/AppInfoService';
import { isMainClass } from '../session/isMainClass';
import type { Service } from './services/Service';
import { matchesAnyVersion } from './states/matchesVersion';
import type { ServiceStates } from './states/ServiceStates';
import { isOpenOrTold, type TellWhy } from './states/TellWhy';
import { versionText } from './update/versionText';

export type ServiceKey = Pick<Service, 'id' | 'opensOutdated'>;

/** Opens services, or says why one may not be opened. */
export class ServiceCatalogue {
  constructor(
    private readonly storeData: StoreData,
    private readonly states: ServiceStates,
    private readonly appInfo: AppInfoService,
  ) {}

  /** What a tap on a service does. Answers with the value that its page is closed with. */
  async open(service: Service, query?: string): Promise<unknown> {
    const mayOpen = (await this.checkServiceState(service)) && (await this.checkClassAccess(service));
    if (!mayOpen) return undefined;
    const direction = service.root ? NavDirection.ROOT : NavDirection.FORWARD;
    if (service.eventKey) trackEvent(`${service.eventKey}_click`, {}, PushEnvironment.FIREBASE);
    try {
      return await openRoute(service.url, { query, direction });
    } catch (error) {
      debugLog(`${service.id} has no page for this customer`, error);
      await (await refusals()).sayUnavailable();
      return undefined;
    }
  }

  /** For a tap: whether the service is open now. A refusal is explained to the customer. */
  checkServiceState(service: ServiceKey): Promise<boolean> {
    return isOpenOrTold(this.refusalOf([service], { isTap: true }));
  }

  /**
   * What tells the customer why something is closed that these services share; nothing as soon as the operator lets this
   * version of the app use one of them. All that opens anything asks here. The phone may know only what held at the last
   * visit: nobody is turned away by that alone.
   */
  async refusalOf(services: readonly ServiceKey[], { isTap = false } = {}): Promise<TellWhy | undefined> {
    await (isTap ? this.states.loadForTap() : this.states.loadOnce());
    const refusal = await this.#refusalNow(services);
    if (!refusal || !(await this.states.askAnew({ isTap }))) return refusal;
    return this.#refusalNow(services);
  }

  async #refusalNow(services: readonly ServiceKey[]): Promise<TellWhy | undefined> {
    const refusals = await Promise.all(services.map((service) => this.#explainState(service)));
    return refusals.includes(undefined) ? undefined : refusals[0];
  }

  async #explainState({ id, opensOutdated }: ServiceKey): Promise<TellWhy | undefined> {
    const { state, alert } = this.states.serviceState(id);
    if (state === 'closed' || state === 'close')
      return async () => void (await refusals()).sayUnavailable(alert);
    const isOutdated = !opensOutdated && (await this.#isOutdated(id));
    return isOutdated ? async () => void (await refusals()).offerUpdate() : undefined;
  }

  /** For a page that is open already. */
  async offerUpdateFor(id: string): Promise<void> {
    await this.states.loadOnce();
    if (await this.#isOutdated(id)) await (await refusals()).offerUpdate();
  }

  /** Some services are for certain customer classes only. */
  async checkClassAccess(service: Service): Promise<boolean> {
    const isAllowed = this.#isForClass(service);
    if (!isAllowed) void (await refusals()).sayNotForClass();
    return isAllowed;
  }

  /**
   * What a list shows: neither services for other customer classes, nor those that the operator hides from customers like
   * this one.
   */
  forCustomer<T extends Service>(services: readonly T[]): T[] {
    return this.states.filterServicesByProfile(services).filter((service) => this.#isForClass(service));
  }

  /** The same for what has a place of its own on a page. */
  isFor(service: Service): boolean {
    return this.forCustomer([service]).length > 0;
  }

  #isForClass({ accessibleFor = [] }: Service): boolean {
    if (isMainClass(this.storeData) || !accessibleFor.length) return true;
    return accessibleFor.includes(String(customerClass.in(this.storeData)));
  }

  async #isOutdated(id: string): Promise<boolean> {
    const { state, forbiddenVersions } = this.states.serviceState(id);
    return state === 'open' && matchesAnyVersion(await this.#version(), forbiddenVersions);
  }

  async #version(): Promise<string> {
    return versionText(await this.appInfo.loadAppInfo());
  }
}

/** Seldom needed, so they are loaded only then. */
const refusals = () => loadOnTap(() => import('./refusals'));
