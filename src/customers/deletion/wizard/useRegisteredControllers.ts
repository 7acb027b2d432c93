import { useAutomationWorkflow } from "~/automation/deletion/useAutomationWorkflow";
import { AutomationProjectScope } from "~/automation/deletion/useLocationAutomationProject";
import { useDeleteLocationsAutomationV2Mutation } from "~/services/slices/locations.slice";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { refreshOlderLists } from "../../older/pagedLists";
import type { DeletionProps } from "../deletionRules";
import { getDeleteErrorMessage } from "../getDeleteErrorMessage";

/** The registered controllers among what the wizard deletes. They must be unregistered to be transferred, or go with their location. */
export function useRegisteredControllers({ customerId, locationId, shouldDeleteCustomer }: DeletionProps) {
  const scope = locationId && !shouldDeleteCustomer ? AutomationProjectScope.location : AutomationProjectScope.customer;
  const { state, flowProps, failedReads } = useAutomationWorkflow({ scope, locationId, customerId });
  const [deleteLocation] = useDeleteLocationsAutomationV2Mutation();
  const { enqueueErrorSnackbar } = useSnackbar();

  const registered = state === "pending" ? flowProps.automationProjectDetails.filter(({ isRegistered }) => isRegistered) : [];

  /** Answers whether all their locations are gone, and has said why if they are not. */
  async function deleteTheirLocations(): Promise<boolean> {
    try {
      for (const { locationId: siteId } of registered) {
        await deleteLocation({ locationId: siteId }).unwrap();
        refreshOlderLists();
      }
    } catch (failure) {
      enqueueErrorSnackbar(getDeleteErrorMessage(failure));
      return false;
    }
    flowProps.onAutomationWorkflowComplete();
    return true;
  }

  return {
    isLoading: state === "reading",
    /** Present when it isn't known whether there are any. */
    unread: state === "unread" ? failedReads : undefined,
    mustUnregister: registered.length > 0,
    flowProps: registered.length > 0 ? flowProps : undefined,
    deleteTheirLocations,
  };
}
