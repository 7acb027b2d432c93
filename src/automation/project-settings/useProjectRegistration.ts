import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import type { AutomationController } from "../project/controllerRows";
import type { useAutomationControllers } from "../project/useAutomationControllers";
import { availabilityOf } from "../project-cards/availability";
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
  const details = availabilityOf(automation, "AutomationDeviceDetails", row);
  const isClosed = isFetching || automation.isError || details.disabled;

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
      disableText: details.disabledDescription,
      handleRegisterController: flow.register,
      handleUnregisterController: unregister,
    },
  };
}
