import { createGlobalVariablesController, createVariable, render } from '@divkitframework/divkit/client';
import { computed } from '../../sandbox/miniApps/elements';
import { drawScreen } from '../../src/screens/testing/drawScreen';

const NUMBERS = Array.from({ length: 300 }, (_, index) => index);

/** Shows another value in the first card. */
export type Change = (value: number) => void;

/** The same cards, described for each renderer. */
export const renderers = {
  async ours(): Promise<Change> {
    const { context } = await drawScreen({
      type: 'Stated',
      child: {
        type: 'Column',
        crossAxisAlignment: 'stretch',
        children: NUMBERS.map((number) => ({
          type: 'Container',
          padding: '16,12,16,12',
          margin: '0,0,0,8',
          color: '#ffffff',
          shape: { borderRadius: '12,12,12,12' },
          child: {
            type: 'Column',
            children: [
              { type: 'Text', data: `Card ${number}`, style: { fontSize: 16, fontWeight: 'bold' } },
              number
                ? { type: 'Text', data: 'A few words about it' }
                : { type: 'DynamicText', data: computed("'Value ' + stateGet('value')") },
            ],
          },
        })),
      },
    });
    return (value) => context.data.state.set('value', value);
  },

  async theirs(): Promise<Change> {
    const target = document.createElement('div');
    document.body.replaceChildren(target);
    const text = (given: string, more = {}) => ({ type: 'text', text: given, ...more });
    const shown = createVariable('value', 'integer', 0);
    const variables = createGlobalVariablesController();
    variables.setVariable(shown);
    render({
      id: 'cards',
      target,
      globalVariablesController: variables,
      json: {
        templates: {},
        card: {
          log_id: 'cards',
          states: [
            {
              state_id: 0,
              div: {
                type: 'container',
                items: NUMBERS.map((number) => ({
                  type: 'container',
                  paddings: { left: 16, top: 12, right: 16, bottom: 12 },
                  margins: { bottom: 8 },
                  background: [{ type: 'solid', color: '#ffffff' }],
                  border: { corner_radius: 12 },
                  items: [
                    text(`Card ${number}`, { font_size: 16, font_weight: 'bold' }),
                    text(number ? 'A few words about it' : 'Value @{value}'),
                  ],
                })),
              },
            },
          ],
        },
      },
    });
    return (value) => shown.setValue(value);
  },
};
