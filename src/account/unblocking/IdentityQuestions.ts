import { computed, type Signal, signal } from '@preact/signals';
import { dateOf } from '../../core/values/dateOf';
import { fieldsOf, textsOf } from '../../core/values/fieldReaders';
import { formatDayMonthYear, formatIsoDate } from '../../widgets/dates/dateTexts';
import type { SelectOption } from '../../widgets/fields/SelectField';

const QUESTIONS = ['firstName', 'lastName', 'birthDate', 'birthPlace'] as const;
export type Question = (typeof QUESTIONS)[number];

/** Who owns the account? Among the answers that the back end proposes to each question, one is right. */
export class IdentityQuestions {
  readonly choices = signal<Partial<Record<Question, readonly SelectOption[]>>>({});
  readonly answers: Record<Question, Signal<string | undefined>> = {
    firstName: signal(),
    lastName: signal(),
    birthDate: signal(),
    birthPlace: signal(),
  };

  readonly isComplete = computed(() => QUESTIONS.every((question) => this.answers[question].value));

  /** One question at a time: each shows once those before it are answered. None when there is one without answers. */
  readonly asked = computed(() => {
    if (!QUESTIONS.every((question) => this.choices.value[question]?.length)) return [];
    const next = QUESTIONS.findIndex((question) => !this.answers[question].value);
    return next < 0 ? QUESTIONS : QUESTIONS.slice(0, next + 1);
  });

  propose(info: unknown): void {
    const given = fieldsOf(info);
    const optionsOf = (question: Question) =>
      textsOf(given[question]).map(question === 'birthDate' ? dateOption : textOption);
    this.choices.value = Object.fromEntries(QUESTIONS.map((question) => [question, optionsOf(question)]));
  }

  toJson(): Record<string, string | undefined> {
    return Object.fromEntries(QUESTIONS.map((question) => [question, this.answers[question].value]));
  }
}

function textOption(text: string): SelectOption {
  return { value: text, label: text };
}

function dateOption(text: string): SelectOption {
  const date = dateOf(text);
  return date ? { value: formatIsoDate(date), label: formatDayMonthYear(date) } : textOption(text);
}
