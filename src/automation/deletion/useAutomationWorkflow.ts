import { useState } from "react";
import { type AutomationProjectScope, useLocationAutomationProject } from "./useLocationAutomationProject";

type Subject = {
  scope: AutomationProjectScope;
  locationId?: string;
  customerId?: string;
  /** Only the projects of these controllers matter. */
  deviceIds?: (string | undefined)[];
};

export type AutomationWorkflow = ReturnType<typeof useAutomationWorkflow>;

/**
 * What a deletion dialog shows before its own steps: a wait while "reading", `failedReads` once "unread", and
 * `UnregisterAndClearProjectFlow` with `flowProps` while "pending". What is read after that, as the flow and the deletion cause it,
 * takes neither off the screen.
 */
export function useAutomationWorkflow({ scope, locationId, customerId, deviceIds }: Subject) {
  const { isLoading, failedReads, refetchAutomationProjects, ...found } = useLocationAutomationProject(scope, locationId, customerId);
  const [isFree, setIsFree] = useState(false);
  const [isComplete, setIsComplete] = useState(false);

  const automationProjectDetails = found.automationProjectDetails.filter(({ deviceId }) => !deviceIds || deviceIds.includes(deviceId));
  const isPending = automationProjectDetails.length > 0 && !isComplete;
  if (!isLoading && !failedReads.length && !isPending && !isFree) setIsFree(true);

  function state() {
    if (isPending) return "pending";
    if (isFree || isComplete) return "done";
    return isLoading ? "reading" : "unread";
  }

  return {
    state: state(),
    isLoading,
    failedReads,
    flowProps: { automationProjectDetails, refetchAutomationProjects, onAutomationWorkflowComplete: () => setIsComplete(true) },
  } as const;
}
