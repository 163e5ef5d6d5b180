import { type Fields, isTrue, numberOf, partsOf, textOf } from '../../../core/values/fieldReaders';

/** An event, or the ticket that somebody holds for it. */
export interface TicketModel {
  id?: number;
  name: string;
  image: string;
  description: string;
  category?: string;
  lieu?: string;
  /** As the back end writes it: `eventDateText` reads it. */
  startDate?: string;
  type?: string;
  /** What is checked at the door. */
  code?: string;
  validated: boolean;
  /** The level of the last step that it has passed. */
  validationState?: string;
  steps: readonly TicketWorkflowDetail[];
}

/** One of the checks that a ticket goes through. */
interface TicketWorkflowDetail {
  id: number;
  name: string;
  level: number;
  status: boolean;
}

export function readTicket(row: Fields): TicketModel | undefined {
  const name = textOf(row.name);
  if (!name) return undefined;
  return {
    id: numberOf(row.id),
    name,
    image: textOf(row.image) ?? '',
    description: textOf(row.description) ?? '',
    category: textOf(row.category),
    lieu: textOf(row.lieu),
    startDate: textOf(row.startDate),
    type: textOf(row.type),
    code: textOf(row.code),
    validated: isTrue(row.validated),
    validationState: textOf(row.validationState),
    steps: partsOf(row.ticketWorkflowDetail, readWorkflowStep),
  };
}

function readWorkflowStep({ id, name, level, status }: Fields): TicketWorkflowDetail | undefined {
  const stepId = numberOf(id);
  const stepName = textOf(name);
  if (stepId === undefined || !stepName) return undefined;
  return { id: stepId, name: stepName, level: numberOf(level) ?? 0, status: isTrue(status) };
}
