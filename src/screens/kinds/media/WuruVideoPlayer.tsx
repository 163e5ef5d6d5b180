import { useEffect, useMemo, useState } from 'preact/hooks';
import { fieldsOf } from '../../../core/values/fieldReaders';
import {
  defineNative,
  isNumber,
  real,
  runScriptSafely,
  type ScriptNative,
  scriptNumber,
  scriptText,
  toScript,
  unregisterNative,
} from '../../../script';
import type { VideoPlayer, VideoState } from '../../../widgets/video/VideoPlayer';
import { VideoPlayerView } from '../../../widgets/video/VideoPlayerView';
import { flag, json, node, number, required, script, text, textValue } from '../../format/attributes';
import { drawNode } from '../../format/drawNode';
import { kind } from '../../format/kind';
import type { Place } from '../../format/Place';
import { useBuilds } from '../../format/useBuilds';

export const WuruVideoPlayer = kind(
  {
    source: required(textValue),
    headers: json,
    width: number,
    height: number,
    streaming: flag,
    autoPlay: flag,
    title: text,
    description: text,
    constrols: flag,
    fullscreen: flag,
    controller: node,
    onChange: script,
    name: text,
  },
  (node, place) => {
    const { source, controller, onChange } = node;
    const name = node.name?.replace(/\s+/g, '');
    const { context } = place;
    const [player, setPlayer] = useState<VideoPlayer>();
    const headers = useMemo(
      () =>
        Object.fromEntries(
          Object.entries(fieldsOf(node.headers)).map(([key, value]) => [key, scriptText(value)]),
        ),
      [node.headers],
    );

    useEffect(() => {
      if (!player || !name) return;
      const natives = Object.entries(playerNatives(player));
      for (const [suffix, native] of natives) defineNative(context.interpreter, name + suffix, native);
      return () => {
        for (const [suffix, native] of natives) {
          // Another film may have taken the name over.
          const isOurs = context.interpreter.natives.get(name + suffix) === native;
          if (isOurs) unregisterNative(context.interpreter, name + suffix);
        }
      };
    }, [player, name]);
    useEffect(
      () =>
        player?.state.subscribe((state) => {
          if (onChange) runScriptSafely(onChange, context, { _info: infoOf(state) });
        }),
      [player, onChange],
    );

    return (
      <VideoPlayerView
        key={source}
        url={source}
        headers={headers}
        width={node.width}
        height={node.height}
        isLive={node.streaming}
        autoPlay={node.autoPlay}
        title={node.title}
        description={node.description}
        controls={node.constrols}
        fullScreen={node.fullscreen}
        embedded
        onCreated={setPlayer}
        controlsBuilder={
          controller && ((state) => <Overlay controller={controller} state={state} place={place} />)
        }
      />
    );
  },
);

/** Built anew each time the player's state changes. */
function Overlay({ controller, state, place }: { controller: unknown; state: VideoState; place: Place }) {
  const { within, rebuild } = useBuilds(place);
  useEffect(rebuild, [state]);
  return drawNode(controller, within);
}

const milliseconds = (seconds: number) => Math.round(seconds * 1000);

function infoOf(state: VideoState): unknown {
  return toScript({
    volume: real(state.volume),
    duration: milliseconds(state.duration),
    aspectRatio: real(state.aspectRatio),
    hasError: state.hasFailed,
    isBuffering: state.isWaiting,
    isComplete: state.hasEnded,
    isInitialized: state.isReady,
    isLooping: state.isLooping,
    isPlaying: state.isPlaying,
    playbackSpeed: real(state.speed),
    position: milliseconds(state.position),
  });
}

/** How the page's scripts steer the film, each behind the film's own name. */
function playerNatives(player: VideoPlayer): Readonly<Record<string, ScriptNative>> {
  const { element, state } = player;
  const settable =
    (property: 'volume' | 'playbackRate'): ScriptNative =>
    ([given]) => {
      if (given === undefined) return real(element[property]);
      if (isNumber(given)) element[property] = scriptNumber(given);
      return null;
    };
  return {
    _pause: () => player.pause(),
    _play: () => player.play(),
    _seekTo: ([position]) => {
      if (isNumber(position)) player.seekTo(scriptNumber(position) / 1000);
      return null;
    },
    _looping: ([isLooping]) => {
      if (isLooping === undefined) return state.peek().isLooping;
      player.setLooping(isLooping === true);
      return null;
    },
    _volume: settable('volume'),
    _playbackSpeed: settable('playbackRate'),
    _info: () => infoOf(state.peek()),
  };
}
