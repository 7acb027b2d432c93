/*
 * Pairs the answer whether an action is closed with the text that explains it, so that cards can
 * take both as props.
 */
import type { AutomationController } from "../project/controllerRows";
import type { AutomationProjectAction } from "../project/projectActions";

/** While the answer is being read an action is closed without a reason. */
export type Availability = { disabled: boolean; disabledDescription?: string };

export type ActionChecks = {
  disableCard(action: AutomationProjectAction, row?: AutomationController): boolean;
  disableCardText(action: AutomationProjectAction, row?: AutomationController): string;
};

/**
 * The text is asked for even when the action is open, so callers check `disabled` before they show
 * it.
 */
export function availabilityOf(checks: ActionChecks, action: AutomationProjectAction, row?: AutomationController): Availability {
  return { disabled: checks.disableCard(action, row), disabledDescription: checks.disableCardText(action, row) };
}
