/*
 * Moves a location to another dealer by their ids, then shows a link to the moved location.
 * `transfer` runs the mutation and reports how it ended. The card below the form lives off the
 * state of that mutation: the customer id comes from the answer and the location id from the
 * arguments sent. With these two it loads the location's details.
 */
import Box from "@mui/material/Box";
import ListItemButton from "@mui/material/ListItemButton";
import { Link } from "react-router";
import { failureText } from "~/services/failure";
import { type LocationIds, locationAddress } from "~/services/session/addresses";
import { useGetLocationsV2Query } from "~/services/slices/locations.slice";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { FormV2 } from "~/ui/form/FormV2";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { LabeledValue } from "~/ui/text/LabeledValue";
import { OpsToolPage } from "../OpsToolPage";
import { FieldRow, OpsCodeField, OpsSubmit } from "../opsFields";
import { useTransferLocationMutation } from "./dealers.slice";

type Transfer = { locationId: string; dealerId: string };

export function TransferLocationPage() {
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  // `originalArgs` are the values of the last call, so the card does not depend on what the form
  // holds by now. `isSuccess` turns false when another transfer starts, which takes the old card
  // away.
  const [transferLocation, { data, originalArgs, isSuccess }] = useTransferLocationMutation();

  async function transfer(values: Transfer) {
    // The trigger resolves to an object with `data` or `error` and does not reject, so the failure
    // is read from the result and no `try` is needed.
    const { error } = await transferLocation(values);
    if (error) enqueueErrorSnackbar(failureText(error, "Unable to transfer location, please try again.", ["internalError"]));
    else enqueueSuccessSnackbar("You have successfully transfer location");
    // Tells the form whether the transfer went through.
    return !error;
  }

  return (
    <OpsToolPage page="transfer-location" title="Transfer Location" isWide>
      <Box sx={{ mx: "auto", maxWidth: { lg: "50%" } }}>
        <TransferLocationForm onSubmit={transfer} />
        {isSuccess && data.customerId && originalArgs && (
          <TransferredLocationCard customerId={data.customerId} locationId={originalArgs.locationId} />
        )}
      </Box>
    </OpsToolPage>
  );
}

function TransferLocationForm({ onSubmit }: { onSubmit: (values: Transfer) => unknown }) {
  return (
    <FormV2 defaultValues={{ locationId: "", dealerId: "" }} onSuccess={onSubmit}>
      <FieldRow from="lg">
        <OpsCodeField name="locationId" label="Location ID" />
        <OpsCodeField name="dealerId" label="Dearler ID" />
        <OpsSubmit>Transfer</OpsSubmit>
      </FieldRow>
    </FormV2>
  );
}

/**
 * Takes the ids as its whole props, which serve unchanged as the arguments of the query.
 */
function TransferredLocationCard(ids: LocationIds) {
  const { currentData, isError, refetch } = useGetLocationsV2Query(ids);
  // The query answers with a list, so the location is picked out by its id.
  const location = currentData?.items.find(({ locationId }) => locationId === ids.locationId);
  // Draws nothing while the location is loading, or when the list does not contain it. Only a
  // failed request shows the message with the button to load again; the transfer itself has
  // succeeded by then and is not repeated.
  if (!location) return isError && <ReadFailure text="The transferred location could not be loaded." onReload={refetch} />;
  return (
    <ListItemButton component={Link} to={locationAddress(location, "dashboard")} divider sx={{ mt: 2, gap: 4, flexWrap: "wrap" }}>
      <LabeledValue title="Customer Name" value={location.customerName} />
      <LabeledValue title="Location Name" value={location.name} />
      <LabeledValue title="Address" value={location.addressV2?.address1} />
    </ListItemButton>
  );
}
