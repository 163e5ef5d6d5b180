import { PageHeader } from '../../../widgets/frames/PageHeader';
import { node } from '../../format/attributes';
import { drawNode } from '../../format/drawNode';
import { kind } from '../../format/kind';

export const AppBar = kind({ title: node }, ({ title }, place) => (
  <PageHeader title={title && drawNode(title, place)} />
));
