import { create } from "zustand";
import type { AskForPerson, SamplePerson } from "@/platform/googleSignIn/types";

interface Question {
  people: readonly SamplePerson[];
  answer: (person: SamplePerson | null) => void;
}

/** The question that the account chooser shows; null while it is closed. */
export const useAccountQuestion = create<{ question: Question | null }>(() => ({ question: null }));

export const askForPerson: AskForPerson = (people) =>
  new Promise((resolve) => {
    // An earlier question that is still open counts as cancelled.
    useAccountQuestion.getState().question?.answer(null);
    const question: Question = {
      people,
      answer(person) {
        if (useAccountQuestion.getState().question !== question) return;
        useAccountQuestion.setState({ question: null });
        resolve(person);
      },
    };
    useAccountQuestion.setState({ question });
  });
