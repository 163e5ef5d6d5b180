import type { ScreenKind } from '../format/kind';
import type { LateKinds } from '../format/lateKinds';
import { ElevatedButton, OutlinedButton, TextButton, ZButton } from './display/buttons';
import { Divider } from './display/Divider';
import { ImageView } from './display/ImageView';
import { IonIcon } from './display/IonIcon';
import { ListTile } from './display/ListTile';
import { Spinner } from './display/Spinner';
import { DynamicText, Text } from './display/Text';
import { AppBar } from './layout/AppBar';
import { Align, Padding, Plain, SingleChildScrollView } from './layout/boxes';
import { Card } from './layout/Card';
import { Container } from './layout/Container';
import { Flexible, Spacer } from './layout/Flexible';
import { Column, Row } from './layout/flow';
import { Root, Scaffold } from './layout/Scaffold';
import { SizedView } from './layout/SizedView';
import { FutureView } from './lists/FutureView';
import { GridView, ListView, WrapView } from './lists/lists';
import { Controller } from './reactive/Controller';
import { DelayedView } from './reactive/DelayedView';
import { Interval } from './reactive/Interval';
import { Stated } from './reactive/Stated';
import { VisibilityControl } from './reactive/VisibilityControl';

/** Every kind of elements by the name that screens have for it. A new one is a file beside the others and a line here. */
export const kinds: Readonly<Record<string, ScreenKind>> = {
  Root,
  Scaffold,
  AppBar,
  Row,
  Column,
  Container,
  Card,
  Flexible,
  Spacer,
  SizedView,

  Align,
  Center: Align,
  Padding,
  SizedBox: SizedView,
  Expanded: Flexible,
  SingleChildScrollView,
  SafeArea: Plain,
  ExpandedSizedBox: Plain,
  FittedBox: Plain,
  OverflowBox: Plain,
  Baseline: Plain,

  Text,
  DynamicText,
  SelectableText: Text,
  DropCapText: Text,
  ImageView,
  IonIcon,
  Icon: IonIcon,
  AssetImage: ImageView,
  NetworkImage: ImageView,
  Spinner,
  Divider,
  ListTile,
  ZButton,
  ElevatedButton,
  OutlinedButton,
  TextButton,

  ListView,
  GridView,
  WrapView,
  FutureView,

  Stated,
  Controller,
  Interval,
  VisibilityControl,
  DelayedView,
};

/** Those that few pages have: their code comes with the first page that names one. */
export const lateKinds: LateKinds = [
  [
    () => import('./layout/layers'),
    ...['Stack', 'Positioned', 'IndexedStack', 'Offstage', 'Wrap', 'PageView'],
  ],
  [
    () => import('./layout/effects'),
    ...['Opacity', 'AspectRatio', 'ClipRRect', 'LimitedBox', 'RotatedBox', 'Placeholder'],
  ],
  [() => import('./display/QRCode'), 'QRCode'],
  [() => import('./lists/Template'), 'Template'],

  [() => import('../forms/Form'), 'Form'],
  [() => import('../forms/fields/TextField'), 'TextField'],
  [() => import('../forms/fields/checks'), 'Checkbox', 'Switch'],
  [() => import('../forms/fields/DateTime'), 'DateTime'],
  [() => import('../forms/fields/FormSlider'), 'FormSlider'],
  [() => import('../forms/fields/Range'), 'Range'],
  [() => import('../forms/fields/Dropdown'), 'Dropdown'],
  [() => import('../forms/fields/Segment'), 'Segment', 'SegmentButton'],
  [() => import('../forms/fields/Selector'), 'Selector', 'SelectorItem'],
  [() => import('../forms/fields/FilePicker'), 'FilePicker'],

  [() => import('./media/WuruFileUploader'), 'WuruFileUploader'],
  [() => import('./media/WuruVideoPlayer'), 'WuruVideoPlayer'],
  [
    () => import('./app/purchases'),
    ...['WuruMixBundleWrapper', 'WuruDataBundleWrapper', 'WuruTravelBundleWrapper'],
    ...['WuruRoamingBundleWrapper', 'WuruBuyWrapper'],
  ],
  [() => import('./app/WuruContactPicker'), 'WuruContactPicker'],
  [() => import('./app/WuruChooseWallet'), 'WuruChooseWallet'],
];
