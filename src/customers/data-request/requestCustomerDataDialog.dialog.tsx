/*
 * Lets a dealer pick a customer and request that customer's data. The hook reads the customers,
 * turns them into options and supplies onConfirm; the component draws the form around them.
 * Submitting passes the chosen id to onConfirm, which sends it and closes the dialog only on
 * success.
 */
import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import DialogTitle from "@mui/material/DialogTitle";
import { maxListLimit } from "~/services/allPages";
import { useGetCustomersV2Query } from "~/services/slices/customers.slice";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { FormV2 } from "~/ui/form/FormV2";
import { SubmitButton } from "~/ui/form/SubmitButton";
import { useCommand } from "~/ui/writes/useCommand";
import { ExistingCustomerField } from "../pending/ExistingCustomerField";
import { usePostCustomersDataRequestsV1Mutation } from "./dataRequests.slice";

type Props = { closeDialog(): void };

function useRequestCustomerDataDialog({ closeDialog }: Props) {
  // Asks for a single page at the largest allowed size instead of walking through several pages.
  const customersRead = useGetCustomersV2Query({ limit: maxListLimit }, ON_OPENING);
  const [requestData] = usePostCustomersDataRequestsV1Mutation();
  const { run, isBusy: isRequesting } = useCommand();

  // The argument has the shape of the form's defaultValues, so a renamed field has to change in
  // both places.
  async function onConfirm({ customerId }: { customerId: string }) {
    // Without unwrap the mutation's promise would resolve even on an error, and run could not tell
    // a refusal from a success.
    const isSent = await run({
      send: () => requestData({ customerId }).unwrap(),
      success: "Request successfully sent. You will receive an email in 5 days.",
      failure: "Failed to request customer data. Please try again.",
    });
    // After a failure the dialog stays open with the choice intact, ready for another try.
    if (isSent) closeDialog();
  }

  // A missing displayAs falls back to the name, but an empty one would be kept. Namesakes share a
  // label, and their id as the value keeps them apart.
  const existingCustomers = customersRead.currentData?.items.map(({ name, displayAs = name, customerId }) => ({
    label: displayAs,
    value: customerId,
  }));
  // Until there is a list the options are empty. The read itself is returned too, so the form can
  // show a failure instead of just an empty choice.
  return { isLoading: customersRead.isLoading, isRequesting, existingCustomers: existingCustomers ?? [], customersRead, onConfirm };
}

export default function RequestCustomerDataDialog({ closeDialog }: Props) {
  const { isLoading, isRequesting, existingCustomers, customersRead, onConfirm } = useRequestCustomerDataDialog({ closeDialog });
  // True only for the first load without data. A later refetch therefore keeps the form mounted
  // and its choice alive, and a failed load shows the form with its error text.
  if (isLoading) return <PageLoadingIndicator />;
  return (
    <FormV2 defaultValues={{ customerId: "" }} onSuccess={onConfirm}>
      <DialogTitle>EU Data Act</DialogTitle>
      <DialogContent>
        <DialogContentText id="request_customer_data_description" sx={{ mb: 4 }}>
          If your Customer requested access to their data, search for their name below. You will receive a downloadable link within{" "}
          <strong>5 business days</strong> to share with your Customer.
        </DialogContentText>
        <ExistingCustomerField customers={existingCustomers} label="Select Customer" hasRequiredMark={false} />
        <WaitOrFailure read={customersRead} text="The customers could not be loaded." wait={null} />
      </DialogContent>
      <DialogActions>
        <Button id="request_customer_data_cancel" variant="text" disabled={isRequesting} onClick={() => closeDialog()}>
          Cancel
        </Button>
        <SubmitButton id="request_customer_data_submit" variant="text" size="medium">
          Request Data
        </SubmitButton>
      </DialogActions>
    </FormV2>
  );
}
