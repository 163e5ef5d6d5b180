import { useEffect, useMemo, useState } from 'preact/hooks';
import { debugLog } from '../../../core/debugLog';
import { isRecord } from '../../../core/values/fieldReaders';
import { forkAsyncInterpreter, runScript } from '../../../script';
import { Spinner } from '../../../widgets/wait/Spinner';
import { boolean, json, or, required, text } from '../../format/attributes';
import { drawNode } from '../../format/drawNode';
import { kind } from '../../format/kind';
import { useReader } from '../../format/useReader';
import flow from '../layout/flow.module.css';
import { type ItemPlace, placesOf } from './itemPlaces';
import { ListForChoice, placeInList } from './ListForChoice';
import { LongWait } from './LongWait';
import styles from './lists.module.css';
import { Renewal } from './Renewal';

/** Draws its child for each thing that a script gives. */
export const FutureView = kind(
  { loader: required(text), child: json, showLoader: or(boolean, true), variableName: or(text, '_DATA') },
  ({ loader, child, showLoader, variableName }, place) => {
    const model = useMemo(() => readModel(child), [child]);
    const around = useMemo(() => placeInList(place, loader), [place, loader]);
    const [places, setPlaces] = useState<readonly ItemPlace[]>();
    const reader = useReader(place);
    const build = reader.build.value;
    const wait = useMemo(() => new LongWait(), []);
    useEffect(() => () => wait.end(), [wait]);
    useEffect(() => {
      let isLatest = true;
      wait.begin();
      const show = (result: unknown) => {
        if (!isLatest) return;
        wait.end();
        const things = Array.isArray(result) ? result : result === null ? [] : [result];
        setPlaces((shown) => placesOf(things, around, variableName, shown));
      };
      const interpreter = forkAsyncInterpreter(place.context.interpreter);
      // A failure alone is no reason to run it again: it may have sent something before.
      reader
        .run(interpreter, () => runScript(interpreter, loader))
        .then(show, (error) => {
          debugLog('A part of a page has no data', error);
          show(null);
        });
      return () => {
        isLatest = false;
      };
    }, [around, loader, variableName, build]);

    const isAwaited = () => wait.isOn.value || reader.isCutOff.value;
    const forChoice = place.choice && <ListForChoice key="choice" list={loader} {...{ place, isAwaited }} />;
    const isRenewed = showLoader && wait.isLong.value;
    if (!places || (isRenewed && places.length === 0)) {
      return (
        <>
          {forChoice}
          {showLoader && (
            <div class={styles.loading} role="status">
              <Spinner />
            </div>
          )}
        </>
      );
    }
    return (
      <>
        {forChoice}
        <div class={`${flow.column} ${flow.wide} ${isRenewed ? styles.outdated : ''}`}>
          {isRenewed && <Renewal key="renewal" />}
          {places.map((within) => drawNode(model, within, within.key))}
        </div>
      </>
    );
  },
);

/** The template may be written as JSON within the JSON. */
function readModel(child: unknown): unknown {
  return typeof child === 'string' ? JSON.parse(child) : isRecord(child) ? child : undefined;
}
