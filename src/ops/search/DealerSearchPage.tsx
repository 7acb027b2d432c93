/*
 * Turns a chosen field and a typed value into a list of dealers and devices. The form cleans and
 * checks the value, then the search stores its outcome, from which the list or the placeholder is
 * drawn. Each row gets a callback that repeats the last search after a deletion.
 */
import Box from "@mui/material/Box";
import List from "@mui/material/List";
import { useState } from "react";
import { useForm, useFormContext, useWatch } from "react-hook-form";
import { useLocation } from "react-router";
import { FormField } from "~/ui/form/FormField";
import { FormV2 } from "~/ui/form/FormV2";
import { Placeholder } from "~/ui/page/Placeholder";
import { dNumberRegex, macAddressRegex } from "~/ui/validators/patterns";
import type { DealerRecord } from "../dealers/dealers.slice";
import type { OpsDeviceRecord } from "../devices/opsDevices.slice";
import { OpsToolPage } from "../OpsToolPage";
import { AS_MAC_ADDRESS, FieldRow, OpsSubmit } from "../opsFields";
import { DealerResultRow } from "./DealerResultRow";
import { DeviceResultRow } from "./DeviceResultRow";
import { type FoundRecords, findRecords, type Search } from "./findRecords";

/**
 * The order counts: below subscriptions only the first two are offered.
 */
const SEARCH_FIELDS = [
  { value: "accountNum", label: "D-Code" },
  { value: "companyName", label: "Company Name" },
  { value: "erpCode", label: "S-Code" },
  { value: "macAddress", label: "MAC Address" },
  { value: "contactName", label: "Owner Name" },
];

/**
 * Fields without an entry keep the text as typed.
 */
const TRANSFORMS: { [field in Search["searchBy"]]?: typeof AS_MAC_ADDRESS } = {
  accountNum: { output: (text) => text.replace(/\s/g, "").toUpperCase() },
  macAddress: AS_MAC_ADDRESS,
};

/** What the last search has brought, if it hasn't failed. */
type Result = { search: Search; found?: FoundRecords };

/**
 * Answers true or the message to show. For the fields without a pattern, a value of nothing but
 * blanks is trimmed to nothing and refused.
 */
function checkValue(value: string, { searchBy }: Partial<Search>) {
  if (searchBy === "accountNum") return dNumberRegex.test(value) || "Invalid D-Code";
  if (searchBy === "macAddress") return macAddressRegex.test(value) || "Invalid MAC address";
  return Boolean(value.trim()) || "This is a required field";
}

/** Finds a dealer or a device to act as its dealer; below "subscriptions", a dealer whose subscriptions to manage. */
export function DealerSearchPage() {
  // Compares whole segments: "/ops/subscriptions" matches, "/ops/subscriptions-old" would not. The
  // answer is also the key of the search below, so moving between the two uses starts with a fresh
  // form and no results.
  const isForSubscriptions = useLocation().pathname.split("/").includes("subscriptions");
  return (
    <OpsToolPage
      isWide
      page={isForSubscriptions ? "manage-subscriptions" : "search-dealers"}
      title={isForSubscriptions ? "Manage Subscriptions" : "Search Dealers"}
    >
      <DealerSearch key={String(isForSubscriptions)} isForSubscriptions={isForSubscriptions} />
    </OpsToolPage>
  );
}

function DealerSearch({ isForSubscriptions }: { isForSubscriptions: boolean }) {
  // Judged on submit only: half a code is no mistake yet.
  const form = useForm<Search>({ reValidateMode: "onSubmit", defaultValues: { searchBy: "companyName", searchValue: "" } });
  // Undefined before the first search and during each new one. A search without found records has
  // failed, which differs from one that found empty lists.
  const [result, setResult] = useState<Result>();
  const [isSearching, setIsSearching] = useState(false);
  const { search, found } = result ?? {};

  // Dropping the old result first takes its rows off the page at once. A failure is turned into
  // undefined, so the searching flag is reset in that case too.
  async function startSearch(wanted: Search) {
    setResult(undefined);
    setIsSearching(true);
    setResult({ search: wanted, found: await findRecords(wanted).catch(() => undefined) });
    setIsSearching(false);
    return true;
  }

  /** The other rows stay when the search can't be repeated. */
  async function searchWithout(deleted: DealerRecord | OpsDeviceRecord) {
    if (!search || !found) return;
    // Compares by identity, so a row must hand back the very record it was given.
    const others = {
      dealers: found.dealers.filter((dealer) => dealer !== deleted),
      devices: found.devices.filter((device) => device !== deleted),
    };
    // The old list stays up while this runs. With three dealers, one of them deleted, a failed
    // search leaves two; a successful one decides by itself what is listed.
    setResult({ search, found: await findRecords(search).catch(() => others) });
  }

  // The failure text needs a result without found records, so neither the untouched page nor an
  // empty answer shows it.
  return (
    <>
      <FormV2 formContext={form} onSuccess={startSearch}>
        <DealerSearchForm options={isForSubscriptions ? SEARCH_FIELDS.slice(0, 2) : SEARCH_FIELDS} />
      </FormV2>
      {found && found.dealers.length + found.devices.length > 0 ? (
        <List aria-label="Results">
          {found.dealers.map((dealer) => (
            <DealerResultRow
              key={dealer.accountNum}
              dealer={dealer}
              isForSubscriptions={isForSubscriptions}
              onDeleted={() => searchWithout(dealer)}
            />
          ))}
          {found.devices.map((device) => (
            <DeviceResultRow key={device._id} device={device} onDeleted={() => searchWithout(device)} />
          ))}
        </List>
      ) : (
        !isSearching && <Placeholder title="No Results" description={result && !found && "The search failed. Please try again."} />
      )}
    </>
  );
}

function DealerSearchForm({ options }: { options: typeof SEARCH_FIELDS }) {
  const { control, setValue, clearErrors } = useFormContext<Search>();
  // Watched so that the value's transform changes together with the field.
  const searchBy = useWatch({ control, name: "searchBy" });

  // A value and its message belong to the field they were typed for. As errors are judged on
  // submit only, an old message would otherwise stay until the next search.
  function startOver() {
    setValue("searchValue", "");
    clearErrors();
  }

  return (
    <Box sx={{ maxWidth: "50rem", mx: "auto" }}>
      <FieldRow>
        <FormField
          name="searchBy"
          type="select"
          label="Search By"
          options={options}
          onValueChange={startOver}
          sx={{ maxWidth: { sm: 200 } }}
        />
        <FormField
          name="searchValue"
          label="Search Value"
          required
          validation={{ required: "This is a required field", validate: checkValue }}
          transform={TRANSFORMS[searchBy]}
          onValueChange={() => clearErrors()}
        />
        <OpsSubmit>Search</OpsSubmit>
      </FieldRow>
    </Box>
  );
}
