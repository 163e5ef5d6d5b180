import { useEffect, useMemo, useRef } from 'preact/hooks';
import type { Place } from './Place';
import { useBuilds } from './useBuilds';

/**
 * A place where scripts find some variables of their own. What stands there is built anew when one of them changes, and
 * keeps what the customer has typed.
 */
export function useVariables(place: Place, variables: Readonly<Record<string, unknown>>): Place {
  const inner = useMemo(() => ({ ...place, context: place.context.inner() }), [place]);
  const { within, rebuild } = useBuilds(inner);
  for (const [name, value] of Object.entries(variables)) {
    inner.context.interpreter.variables.set(name, value);
  }
  const isBuilt = useRef(false);
  useEffect(() => {
    if (isBuilt.current) rebuild();
    isBuilt.current = true;
  }, Object.values(variables));
  return within;
}
