/*
 * Supplies the parts that the invitation wizards have in common: the address field, the
 * application boxes and the step for choosing plans. The fields bind to the surrounding form by
 * name, so they have to be drawn inside a form whose values use the same keys. The plan helpers
 * take the whole query result instead of its data, because they have to tell a failed read, a
 * running read and a read that was not started apart.
 */
import Divider from "@mui/material/Divider";
import Typography from "@mui/material/Typography";
import { useId } from "react";
import { PlanSelectionStep } from "~/automation/subscriptions/PlanSelectionStep";
import type { useOfferedPlans } from "~/automation/subscriptions/useUpgradeInviteState";
import { isFailedRead } from "~/services/failure";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { FormField } from "~/ui/form/FormField";
import { ignoreEnter } from "~/ui/form/ignoreEnter";
import { emailRegex } from "~/ui/validators/patterns";
import { applicationLabels, type ProjectApplication, projectApplications } from "../applications";

/**
 * Declared outside the component, so each draw passes the same object.
 */
const emailRules = { required: "This field is required", pattern: { value: emailRegex, message: "Please enter a valid email address" } };

/**
 * `readOnly` goes to the native input and does not disable it, so the address can still be focused
 * and copied. Input is limited to 254 characters, and Enter is handed to `ignoreEnter`.
 */
export function InviteEmailField({ readOnly, ...names }: { id: string; "data-testid"?: string; readOnly?: boolean }) {
  return (
    <FormField
      {...names}
      name="email"
      type="email"
      label="Email Address"
      placeholder="Email Address"
      validation={emailRules}
      onKeyDown={ignoreEnter}
      slotProps={{ htmlInput: { maxLength: 254, readOnly } }}
      sx={{ mt: 1.5, "& input[readonly]": { color: "text.disabled" } }}
    />
  );
}

type BoxesProps = {
  caption: string;
  /**
   * Called twice for each box on every draw, so it should be cheap and free of side effects. True
   * disables the box.
   */
  isFixed(application: ProjectApplication): boolean;
  /**
   * Lets the owner react to a tick, for example by changing another box. It may be left out if the
   * boxes don't depend on each other.
   */
  onChange?(application: ProjectApplication, isOn: boolean): void;
};

/** The four applications, each bound to the form's value of its key. */
export function ApplicationBoxes({ caption, isFixed, onChange }: BoxesProps) {
  // Ties the caption to the group, so that a screen reader announces it with the boxes; `useId`
  // keeps it unique if several groups are on the page.
  const captionId = useId();
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset would bring its own frame and caption
    <div role="group" aria-labelledby={captionId}>
      <Typography id={captionId} component="h3" variant="subtitle2" sx={{ mt: 3, mb: 1 }}>
        {caption}
      </Typography>
      {projectApplications.map((application) => (
        <div key={application}>
          <FormField
            type="checkbox"
            name={application}
            label={applicationLabels[application]}
            disabled={isFixed(application)}
            slotProps={{ input: { "aria-disabled": isFixed(application) } }}
            onValueChange={(isOn: unknown) => onChange?.(application, Boolean(isOn))}
          />
          <Divider />
        </div>
      ))}
    </div>
  );
}

type Plans = ReturnType<typeof useOfferedPlans>;

export function PlansFailure({ plans }: { plans: Plans }) {
  // Gives false unless the read has failed, so it can be placed in a form without a condition.
  // `isFetching` also covers a repeated read, which is the one that the reload button starts.
  return isFailedRead(plans) && <ReadFailure text="The plans could not be read." isReloading={plans.isFetching} onReload={plans.refetch} />;
}

/** What a handoff offers is chosen among plans that have been read. */
export const arePlansMissing = (plans: Plans) => !plans.isUninitialized && !plans.currentData;

/** The last step of every invitation that offers service plans. */
export const planStep = (plans: Plans) => ({
  title: "Select Plans",
  description: "Please select which service(s) you would like to present to your customer as part of the hand-off process.",
  content: isFailedRead(plans) ? (
    <PlansFailure plans={plans} />
  ) : (
    <PlanSelectionStep subscriptions={plans.currentData?.subscriptions ?? []} isLoading={plans.isLoading} />
  ),
  confirmText: "Send invite",
});
