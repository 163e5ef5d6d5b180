/** A class, used as the name of the service it makes. One with a `make` of its own needs no binding. */
// biome-ignore lint/suspicious/noExplicitAny: a service may take whatever its factory gives it
type ServiceType<T> = (abstract new (...args: any[]) => T) & { make?(container: Container): T };

type Factory<T> = (container: Container) => T;

/**
 * Finds services by their class. A service is made on first use, from what its factory takes from the
 * container, and then lives as long as the container does.
 */
export class Container {
  #factories = new Map<ServiceType<unknown>, Factory<unknown>>();
  #services = new Map<ServiceType<unknown>, unknown>();

  bind<T>(type: ServiceType<T>, factory: Factory<T>): this {
    this.#factories.set(type, factory);
    this.#services.delete(type);
    return this;
  }

  get<T>(type: ServiceType<T>): T {
    if (!this.#services.has(type)) {
      const service = this.#factories.get(type)?.(this) ?? type.make?.(this);
      if (!service) throw new Error(`No service is bound for ${type.name}`);
      this.#services.set(type, service);
    }
    return this.#services.get(type) as T;
  }
}

/** The app's services; `app/` binds them at start. */
export const container = new Container();
