/*
 * Supplies the function that builds the action menu for one customer. Its entries either navigate
 * to a path worked out from the customer or hand the customer to the notification switch, which
 * decides on the new state and calls back to send it. The returned function is memoised, because
 * the grid's columns are rebuilt whenever it changes.
 */
import AddLocationAltOutlined from "@mui/icons-material/AddLocationAltOutlined";
import EditLocationAltOutlined from "@mui/icons-material/EditLocationAltOutlined";
import EditOutlined from "@mui/icons-material/EditOutlined";
import NotificationsOffOutlined from "@mui/icons-material/NotificationsOffOutlined";
import NotificationsOutlined from "@mui/icons-material/NotificationsOutlined";
import { useCallback } from "react";
import { useNavigate } from "react-router";
import type { Customer } from "~/services/slices/Customer";
import { usePutCustomersNotificationsV1Mutation } from "~/services/slices/customers.slice";
import type { GridAction } from "~/ui/grid/GridColumn";
import { useSteadyFunction } from "~/ui/grid/rows/useSteadyFunction";
import { customerPaths, NO_LOCATION_FOR_SHARED } from "../customerPaths";
import { useNotificationSwitch } from "../useNotificationSwitch";

/** The menu of a customer's row. */
export function useCustomerActions(): (customer: Customer) => GridAction[] {
  const navigate = useNavigate();
  const switchNotifications = useNotificationSwitch("customer");
  const [putCustomer] = usePutCustomersNotificationsV1Mutation();
  // Listed as a dependency of the callback below, so its identity must hold between renders; a new
  // one each time would rebuild the columns each time too.
  const switchMonitor = useSteadyFunction((customer: Customer) =>
    switchNotifications(customer, (enable) => putCustomer({ customerId: customer.customerId, enable })),
  );

  return useCallback(
    (customer) => {
      // Where there is no path for editing a location, that entry is left out of the menu; adding
      // a location stays visible for shared customers but is disabled with a reason.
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
          disabledReason: NO_LOCATION_FOR_SHARED,
          onClick: () => navigate(addLocation),
        },
      ];
      // The customer's id in front keeps the entries of different rows apart: "edit" becomes
      // "solo-edit" for one and "empty-edit" for another.
      return actions.map((action) => ({ ...action, id: `${customer.customerId}-${action.id}`, showInMenu: true }));
    },
    [navigate, switchMonitor],
  );
}
