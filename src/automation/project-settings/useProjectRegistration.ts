import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import type { AutomationController } from "../project/controllerRows";
import type { AutomationProjectAction } from "../project/projectActions";
import type { useAutomationControllers } from "../project/useAutomationControllers";
import { useProjectAddresses } from "../project-cards/useProjectAddresses";
import { useCustomerLocationValidation } from "../registration/useCustomerLocationValidation";
import { blocksUnregistering } from "./registrationRules";
import { useRegisterFlow } from "./useRegisterFlow";

/** The registration of the controller that a page is about: what its buttons take, and the dialogs that they open. */
export function useProjectRegistration(automation: ReturnType<typeof useAutomationControllers>, row?: AutomationController) {
  const { category } = useProjectAddresses();
  const { leaveTo } = useLeaveScreen();
  const { invalidCustomer, invalidLocation } = useCustomerLocationValidation();
  const automationAccount = automation.automationAccountsResponse?.account;
  const flow = useRegisterFlow({ deviceId: row?.deviceId, projectType: row?.projectType, locationMapped: Boolean(automationAccount) });

  const isFetching = automation.isFetching || flow.transactionLoading;
  const reasonAgainst = (action: AutomationProjectAction) => automation.disableCardText(action, row);
  // What is registered elsewhere can be maintained here, but not registered.
  const disableText = reasonAgainst("AutomationDeviceDetails") || (row?.registered === false ? reasonAgainst("ProjectSettings") : "");
  const isClosed = automation.isLoading || isFetching || automation.isError || disableText !== "";

  async function unregister() {
    // Only the account still knew of this project, so that nothing is left to show here.
    const wasOnlyInAccount = row?.registered && row.brokerStatus === "NoProject_BrokerUnregistered";
    const isUnregistered = await flow.withProgress("Unregistering Controller", flow.unregisterController(row?.deviceId));
    if (isUnregistered && wasOnlyInAccount) leaveTo(category);
  }

  return {
    isFetching,
    invalidLocation,
    registerDialogs: flow.registerDialogs,
    buttons: {
      automationAccount,
      disableRegisterButton: isClosed || invalidCustomer || invalidLocation,
      disableUnregisterButton: isClosed || blocksUnregistering(automationAccount),
      disableText,
      handleRegisterController: flow.register,
      handleUnregisterController: unregister,
    },
  };
}
