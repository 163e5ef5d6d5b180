import { useEffect, useMemo, useState } from 'preact/hooks';
import { FormStore } from '../answers/FormStore';
import { node, required, script, text } from '../format/attributes';
import { drawNode } from '../format/drawNode';
import { kind } from '../format/kind';
import flow from '../kinds/layout/flow.module.css';

/** Brings the fields within it together under one name. */
export const Form = kind(
  { id: required(text), onChange: script, child: node },
  ({ id, onChange, child }, place) => {
    const [form] = useState(() => new FormStore(id, place.context));
    const within = useMemo(() => ({ ...place, form }), [place, form]);
    useEffect(() => () => form.dispose(), [form]);
    form.onChange = onChange;
    return (
      <form
        ref={(element) => {
          form.element = element;
        }}
        class={`${flow.box} ${flow.wide}`}
        noValidate
        onSubmit={(event) => event.preventDefault()}
      >
        {drawNode(child, within)}
      </form>
    );
  },
);
