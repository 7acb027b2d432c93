import AddLocationAltOutlined from "@mui/icons-material/AddLocationAltOutlined";
import EditLocationAltOutlined from "@mui/icons-material/EditLocationAltOutlined";
import EditOutlined from "@mui/icons-material/EditOutlined";
import NotificationsOffOutlined from "@mui/icons-material/NotificationsOffOutlined";
import NotificationsOutlined from "@mui/icons-material/NotificationsOutlined";
import { useCallback } from "react";
import { useNavigate } from "react-router";
import type { Customer } from "~/services/slices/Customer";
import { usePutCustomersNotificationsV1Mutation } from "~/services/slices/customersNotificationsV1.slice";
import { isConfirmed } from "~/ui/dialogs/isConfirmed";
import { useDialog } from "~/ui/dialogs/useDialog";
import type { GridAction } from "~/ui/grid/GridColumn";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { customerPaths } from "./customerPaths";

function useMonitorSwitch() {
  const { open } = useDialog();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const [putNotifications] = usePutCustomersNotificationsV1Mutation();

  return useCallback(
    async ({ customerId, name, hasNotificationsEnabled }: Customer) => {
      const enable = !hasNotificationsEnabled;
      const askToDisable = () =>
        open({
          variant: "confirm",
          color: "warning",
          titleContent: "Disable Notifications?",
          content: "Are you sure you want to disable notifications for this customer?",
          confirmButtonContent: "Confirm",
          closeButtonContent: "Cancel",
        });
      if (!enable && !(await isConfirmed(askToDisable()))) return;

      const { error } = await putNotifications({ customerId, enable });
      if (error) enqueueErrorSnackbar(`Unable to ${enable ? "enable" : "disable"} customer notifications, please try again.`);
      else enqueueSuccessSnackbar(`Notifications are now ${enable ? "enabled" : "disabled"} for ${name}.`);
    },
    [open, putNotifications, enqueueSuccessSnackbar, enqueueErrorSnackbar],
  );
}

/** The menu of a customer's row. */
export function useCustomerActions(): (customer: Customer) => GridAction[] {
  const navigate = useNavigate();
  const switchMonitor = useMonitorSwitch();

  return useCallback(
    (customer) => {
      const { editCustomer, editLocation, addLocation } = customerPaths(customer);
      const actions: GridAction[] = [
        { id: "edit", label: "Edit Customer", icon: <EditOutlined />, onClick: () => navigate(editCustomer) },
        ...(editLocation
          ? [{ id: "edit-location", label: "Edit Location", icon: <EditLocationAltOutlined />, onClick: () => navigate(editLocation) }]
          : []),
        {
          id: "monitor",
          label: "Monitor",
          icon: customer.hasNotificationsEnabled ? <NotificationsOutlined /> : <NotificationsOffOutlined />,
          onClick: () => switchMonitor(customer),
        },
        {
          id: "add-location",
          label: "Add Location",
          icon: <AddLocationAltOutlined />,
          disabled: customer.isSharedIn,
          disabledReason: "You don't have permission to add a location to a shared user.",
          onClick: () => navigate(addLocation),
        },
      ];
      return actions.map((action) => ({ ...action, id: `${customer.customerId}-${action.id}`, showInMenu: true }));
    },
    [navigate, switchMonitor],
  );
}
