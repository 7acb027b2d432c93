/*
 * Shows the page for transferring a device out of the inventory: where it is now, and the selects
 * for its destination.
 */
import Stack from "@mui/material/Stack";
import { useState } from "react";
import { useCompany } from "~/services/session/CompanyContext";
import type { Location } from "~/services/slices/Location";
import { LabeledValue } from "~/ui/text/LabeledValue";
import { DestinationSelects } from "./DestinationSelects";
import { TransferPage } from "./TransferPage";

/**
 * Compares code units and not by language, so `Z` comes before `a`.
 */
const byCharacterCodes = (a: string, b: string) => Number(a > b) - Number(a < b);

/**
 * Sorts a copy, because sorting in place would change the query's cached list. A missing `isOwner`
 * counts as not owned, and names decide between equals.
 */
const ownedFirst = (locations: Location[]) =>
  [...locations].sort((a, b) => Number(b.isOwner === true) - Number(a.isOwner === true) || byCharacterCodes(a.name, b.name));

export function InventoryTransferDevicePage() {
  const company = useCompany();
  // Undefined until the user picks a customer; meanwhile `DestinationSelects` uses the first.
  const [customerId, setCustomerId] = useState<string>();
  return (
    <TransferPage>
      <Stack direction="row" spacing={8}>
        <LabeledValue title="Company" value={company.name} />
        <LabeledValue title="Location" value="Inventory" />
      </Stack>
      <DestinationSelects
        customerId={customerId}
        onCustomerChange={setCustomerId}
        offer={ownedFirst}
        locationSelectId="transferDevice__selectLocation"
      />
    </TransferPage>
  );
}
