/*
 * Puts the form samples in the left column and the page samples above the feedback samples in the
 * right.
 */
import { Columns } from "../Section";
import { FeedbackSamples } from "./FeedbackSamples";
import { FormSamples } from "./FormSamples";
import { PageSamples } from "./PageSamples";

export function NewerKit() {
  return (
    <Columns
      left={<FormSamples />}
      right={
        <>
          <PageSamples />
          <FeedbackSamples />
        </>
      }
    />
  );
}
