import { create } from "zustand";
import type { AskForPerson, SamplePerson } from "@/platform/googleSignIn/types";

interface Question {
  people: readonly SamplePerson[];
  answer: (person: SamplePerson | null) => void;
}

/** What the chooser asks just now. */
export const useAccountQuestion = create<{ question: Question | null }>(() => ({ question: null }));

export const askForPerson: AskForPerson = (people) =>
  new Promise((resolve) => {
    // Whoever asked before has gone away.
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
