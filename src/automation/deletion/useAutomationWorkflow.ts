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
 * What a deletion dialog shows before its own steps: a wait while "reading", `UnregisterAndClearProjectFlow` with `flowProps` while
 * "pending". Only the first read is waited for: the flow's own requests cause further ones, which must not take it off the screen.
 */
export function useAutomationWorkflow({ scope, locationId, customerId, deviceIds }: Subject) {
  const { isLoading, failedReads, refetchAutomationProjects, ...found } = useLocationAutomationProject(scope, locationId, customerId);
  const [wasRead, setWasRead] = useState(false);
  const [isComplete, setIsComplete] = useState(false);
  if (!isLoading && !wasRead) setWasRead(true);

  const automationProjectDetails = found.automationProjectDetails.filter(({ deviceId }) => !deviceIds || deviceIds.includes(deviceId));
  const isPending = automationProjectDetails.length > 0 && !isComplete;
  const stateAfterReading = isPending ? "pending" : "done";
  return {
    state: wasRead ? stateAfterReading : ("reading" as const),
    isLoading,
    failedReads,
    flowProps: { automationProjectDetails, refetchAutomationProjects, onAutomationWorkflowComplete: () => setIsComplete(true) },
  } as const;
}
