import { signal } from '@preact/signals';
import type { AppConfig } from '../core/AppConfig';
import type { Service } from './services/Service';

/** What the catalogue needs to know of a service that the mini-app platform delivers. */
export interface MiniService {
  code: string;
  name: string;
  /** Names a drawing of the platform. */
  icon?: string;
  /** The menus that show it, separated by ";". */
  tag?: string;
  weight: number;
}

const NOT_TOLD: readonly MiniService[] = [];

/** The platform's services. The list is empty until the device or the platform has told them. */
export class MiniServices {
  readonly list = signal(NOT_TOLD);
  /** The codes of the pages that a service has beside its own, by the service's code. */
  readonly pages = signal<ReadonlyMap<string, readonly string[]>>(new Map());

  constructor(
    private readonly config: AppConfig,
    /** Brings the list. Asks again each time while there is none; `app/` says how. */
    readonly load: () => Promise<unknown> = async () => {},
    /** Leaves out what the operator hides from this customer. */
    private readonly forCustomer = (services: readonly Service[]) => services,
  ) {}

  /** Whether an empty list means that there are none. */
  get areTold(): boolean {
    return this.list.peek() !== NOT_TOLD;
  }

  /** What this customer sees of one menu, as entries of the catalogue, lightest first. */
  ofMenu(menu: string, list = this.list.value): readonly Service[] {
    const services = list
      .filter((service) => menusOf(service).includes(menu))
      .sort((one, other) => one.weight - other.weight)
      .map((service) => ({ ...this.#toService(service), eventKey: eventKeyOf(service, menu) }));
    return this.forCustomer(services);
  }

  /** All that this customer sees, for those who look for one. */
  get all(): readonly Service[] {
    return this.forCustomer(this.list.value.map((service) => this.#toService(service)));
  }

  /** The menus that a service is meant for. */
  menusOf(code: string): readonly string[] {
    return menusOf(this.list.value.find((service) => service.code === code));
  }

  /** The services that have a page, which is none itself, as far as the platform has told their pages. */
  ownersOf(page: string): readonly string[] {
    const codes = this.list.value.map(({ code }) => code);
    if (codes.includes(page)) return [];
    return codes.filter((code) => this.pages.value.get(code)?.includes(page));
  }

  /** Whether a page may belong to others than those. */
  get arePagesTold(): boolean {
    return this.list.value.every(({ code }) => this.pages.value.has(code));
  }

  addressOf(code: string): string {
    return `/mini-services/${this.config.text('uid.id')}/${code}`;
  }

  #toService(service: MiniService): Service {
    const { code, name, icon, weight } = service;
    return {
      id: code,
      label: name,
      translationKey: `UID.${code}`,
      icon: icon ? `zui://${icon}` : 'mini-service',
      url: this.addressOf(code),
      opensOutdated: true,
      tags: [name],
      weight,
    };
  }
}

function menusOf(service: MiniService | undefined): readonly string[] {
  return service?.tag?.split(';') ?? [];
}

/** The operator's statistics know those of the side menu in capitals, all others in small letters. */
function eventKeyOf({ name }: MiniService, menu: string): string {
  const key = `${menu}_${name.replace(/\s/g, '')}`;
  return menu.startsWith('SIDE_MENU') ? key.toUpperCase() : key.toLowerCase();
}
