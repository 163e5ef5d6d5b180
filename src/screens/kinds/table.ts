import type { ScreenKind } from '../format/kind';
import { Form } from '../forms/Form';
import { Checkbox, Switch } from '../forms/fields/checks';
import { DateTime } from '../forms/fields/DateTime';
import { Dropdown } from '../forms/fields/Dropdown';
import { FilePicker } from '../forms/fields/FilePicker';
import { FormSlider } from '../forms/fields/FormSlider';
import { Range } from '../forms/fields/Range';
import { Segment, SegmentButton } from '../forms/fields/Segment';
import { Selector, SelectorItem } from '../forms/fields/Selector';
import { TextField } from '../forms/fields/TextField';
import { WuruChooseWallet } from './app/WuruChooseWallet';
import { WuruContactPicker } from './app/WuruContactPicker';
import { ElevatedButton, OutlinedButton, TextButton, ZButton } from './display/buttons';
import { Divider } from './display/Divider';
import { ImageView } from './display/ImageView';
import { IonIcon } from './display/IonIcon';
import { ListTile } from './display/ListTile';
import { QRCode } from './display/QRCode';
import { Spinner } from './display/Spinner';
import { DynamicText, Text } from './display/Text';
import { AppBar } from './layout/AppBar';
import { Card } from './layout/Card';
import { Container } from './layout/Container';
import { Flexible, Spacer } from './layout/Flexible';
import { Column, Row } from './layout/flow';
import { Scaffold } from './layout/Scaffold';
import { SizedView } from './layout/SizedView';
import { FutureView } from './lists/FutureView';
import { GridView, ListView, WrapView } from './lists/lists';
import { Template } from './lists/Template';
import { WuruFileUploader } from './media/WuruFileUploader';
import { WuruVideoPlayer } from './media/WuruVideoPlayer';
import { Controller } from './reactive/Controller';
import { DelayedView } from './reactive/DelayedView';
import { Interval } from './reactive/Interval';
import { Stated } from './reactive/Stated';
import { VisibilityControl } from './reactive/VisibilityControl';

/** Every kind of elements by the name that screens have for it. A new one is a file beside the others and a line here. */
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

  Text,
  DynamicText,
  ImageView,
  IonIcon,
  QRCode,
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
  Template,

  Stated,
  Controller,
  Interval,
  VisibilityControl,
  DelayedView,

  Form,
  TextField,
  DateTime,
  Checkbox,
  Switch,
  FormSlider,
  Range,
  Dropdown,
  Segment,
  SegmentButton,
  Selector,
  SelectorItem,
  FilePicker,

  WuruFileUploader,
  WuruVideoPlayer,

  WuruContactPicker,
  WuruChooseWallet,
};
