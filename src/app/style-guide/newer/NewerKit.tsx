import { Columns } from "../Section";
import { DataSamples } from "./DataSamples";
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
    >
      <DataSamples />
    </Columns>
  );
}
