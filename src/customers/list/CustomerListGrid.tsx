/*
 * Shows the customers it is handed in a responsive grid or as cards, and settles what that grid
 * offers: columns, groupings, the text for an empty list and the target of a click. Reading and
 * waiting are left to the parent, which also owns the card toggle. A feature flag decides whether
 * the grouping by verified locations joins the others.
 */
import { useMemo } from "react";
import { useNavigate } from "react-router";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import type { Customer } from "~/services/slices/Customer";
import type { CardToggle } from "~/ui/grid/cards/useCardToggle";
import { ResponsiveDataGridV2 } from "~/ui/grid/ResponsiveDataGridV2";
import { customerPaths } from "../customerPaths";
import { customerGroups, verifiedGroups } from "../viewByOptions";
import { customerColumns } from "./customerColumns";
import { useCustomerActions } from "./useCustomerActions";

export const CUSTOMER_LIST_ID = "customerList";

/**
 * Created outside the component, so the grid gets the same object on each render; both columns
 * start hidden.
 */
const initialState = { columns: { columnVisibilityModel: { jobCode: false, ispName: false } } };
const allGroups = [...customerGroups, verifiedGroups];
/**
 * Handed over only if the customers array itself is empty, so a search that matches nothing does
 * not bring up this text.
 */
const noCustomers = { text: 'No customers yet. Choose "Add Customer" to set up the first one.' };
const getRowId = (customer: Customer) => customer.customerId;

type Props = { customers: Customer[]; cardToggle: CardToggle };

export function CustomerListGrid({ customers, cardToggle }: Props) {
  const navigate = useNavigate();
  const [groupsByVerified] = useSplitTreatment(FeatureFlag.customerListViewByVerified);
  const actionsOf = useCustomerActions();
  const { isCardView, isMobile } = cardToggle;
  // The columns keep their identity until the layout or actionsOf changes, which relies on
  // useCustomerActions returning a memoised callback.
  const columns = useMemo(() => customerColumns({ isCardView, isMobile }, actionsOf), [isCardView, isMobile, actionsOf]);

  function openCustomer(customer: Customer) {
    // With an empty locations array a click on the row or card leaves the path as it is.
    if (customer.locations.length > 0) navigate(customerPaths(customer).detail);
  }

  return (
    <ResponsiveDataGridV2
      id={CUSTOMER_LIST_ID}
      name={CUSTOMER_LIST_ID}
      storageKey={CUSTOMER_LIST_ID}
      label="Customers"
      noTitle
      autoHeight
      cardToggle={cardToggle}
      rows={customers}
      columns={columns}
      getRowId={getRowId}
      initialState={initialState}
      slotProps={{
        noRowsOverlay: customers.length === 0 ? noCustomers : undefined,
        toolbar: {
          tableID: CUSTOMER_LIST_ID,
          groupByProps: { options: groupsByVerified ? allGroups : customerGroups },
        },
      }}
      onRowClick={openCustomer}
      onCardClick={openCustomer}
    />
  );
}
