import type { ScreenKind } from '../format/kind';
import { lateKinds } from '../format/lateKinds';
import { Form } from '../forms/Form';
import { Checkbox, Switch } from '../forms/fields/checks';
import { TextField } from '../forms/fields/TextField';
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
import { Scaffold } from './layout/Scaffold';
import { SizedView } from './layout/SizedView';
import { FutureView } from './lists/FutureView';
import { GridView, ListView, WrapView } from './lists/lists';
import { Controller } from './reactive/Controller';
import { DelayedView } from './reactive/DelayedView';
import { Interval } from './reactive/Interval';
import { Stated } from './reactive/Stated';
import { VisibilityControl } from './reactive/VisibilityControl';

/**
 * Every kind of elements by the name that screens have for it. A new one is a file beside the others and a line here;
 * `isWide` has to know those that don't take all the width, or hold others.
 */
export const kinds: Readonly<Record<string, ScreenKind>> = {
  Root: Scaffold,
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
  ...lateKinds(
    () => import('./layout/layers'),
    'Stack',
    'Positioned',
    'IndexedStack',
    'Offstage',
    'Wrap',
    'PageView',
  ),
  ...lateKinds(
    () => import('./layout/effects'),
    'Opacity',
    'AspectRatio',
    'ClipRRect',
    'LimitedBox',
    'RotatedBox',
    'Placeholder',
  ),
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
  ...lateKinds(() => import('./display/QRCode'), 'QRCode'),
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
  ...lateKinds(() => import('./lists/Template'), 'Template'),

  Stated,
  Controller,
  Interval,
  VisibilityControl,
  DelayedView,

  Form,
  TextField,
  ...lateKinds(() => import('../forms/fields/DateTime'), 'DateTime'),
  Checkbox,
  Switch,
  ...lateKinds(() => import('../forms/fields/FormSlider'), 'FormSlider'),
  ...lateKinds(() => import('../forms/fields/Range'), 'Range'),
  ...lateKinds(() => import('../forms/fields/Dropdown'), 'Dropdown'),
  ...lateKinds(() => import('../forms/fields/Segment'), 'Segment', 'SegmentButton'),
  ...lateKinds(() => import('../forms/fields/Selector'), 'Selector', 'SelectorItem'),
  ...lateKinds(() => import('../forms/fields/FilePicker'), 'FilePicker'),

  ...lateKinds(() => import('./media/WuruFileUploader'), 'WuruFileUploader'),
  ...lateKinds(() => import('./media/WuruVideoPlayer'), 'WuruVideoPlayer'),

  ...lateKinds(
    () => import('./app/purchases'),
    'WuruMixBundleWrapper',
    'WuruDataBundleWrapper',
    'WuruTravelBundleWrapper',
    'WuruRoamingBundleWrapper',
    'WuruBuyWrapper',
  ),
  ...lateKinds(() => import('./app/WuruContactPicker'), 'WuruContactPicker'),
  ...lateKinds(() => import('./app/WuruChooseWallet'), 'WuruChooseWallet'),
};
