/*
 * Looks up dealers by code and shows what a merge of two would add up to. `useDealerLookup` turns
 * the state of a query into a dealer, an error or a wait, and `DealerLookupSummary` draws that
 * state for one code. `MergeSummary` takes two dealers that were found and sets their counts
 * against each other.
 */
import Box from "@mui/material/Box";
import CircularProgress from "@mui/material/CircularProgress";
import Typography from "@mui/material/Typography";
import { skipToken } from "@reduxjs/toolkit/query";
import type { ReactNode } from "react";
import { failureText } from "~/services/failure";
import { dNumberRegex } from "~/ui/validators/patterns";
import { type DealerSummary, useLookupDealerByDCodeQuery } from "./dealers.slice";

/**
 * Drives the summary of one dealer as well as the totals of a merge, so a row added here shows up
 * in both and also counts in the comparison behind the warning. `as const` keeps the field names
 * literal, which lets the compiler check `dealer[field]`.
 */
const COUNTS = [
  ["Customers", "customersCount"],
  ["Devices", "devicesCount"],
  ["Locations", "locationsCount"],
] as const;

type Dealer = DealerSummary & { code: string };

export const nameAndCode = ({ companyName, code }: Dealer) => `${companyName} (${code})`;

/** `dealer` is always that of the code now given, never of one typed before. */
export function useDealerLookup(dCode: string) {
  // With `skipToken` no request is sent until the code fits the pattern. `currentData` is empty as
  // soon as the code changes, whereas `data` would go on showing the previous dealer.
  const { currentData, error, isFetching } = useLookupDealerByDCodeQuery(dNumberRegex.test(dCode) ? { dCode } : skipToken);
  // `currentData` can outlast a repeated request for the same code, so an error or a running
  // request has to rule it out separately.
  const dealer: Dealer | undefined = currentData && !error && !isFetching ? { ...currentData, code: dCode } : undefined;
  return { dealer, error, isFetching };
}

const Warning = ({ children }: { children: ReactNode }) => (
  <Typography variant="body2" sx={{ color: "ink.error" }}>
    {children}
  </Typography>
);

/**
 * The box is drawn even when it is empty, because screen readers announce changes only in a live
 * region that is already on the page.
 */
export function DealerLookupSummary({ lookup: { dealer, error, isFetching } }: { lookup: ReturnType<typeof useDealerLookup> }) {
  return (
    <Box aria-live="polite" sx={{ pt: 1.5, pb: 3 }}>
      {isFetching ? <CircularProgress size={24} aria-label="Looking up the dealer" /> : error && <Warning>{failureText(error)}</Warning>}
      {dealer && (
        <>
          <Typography variant="h6">{dealer.companyName}</Typography>
          {COUNTS.map(([label, field]) => (
            <Typography key={field} variant="body2">
              {label}: {dealer[field]}
            </Typography>
          ))}
        </>
      )}
    </Box>
  );
}

/** Goes by the codes: two dealers of one name are the usual reason for a merge. */
export function MergeSummary({ survivor, victim }: { survivor: Dealer; victim: Dealer }) {
  if (survivor.code === victim.code) return <Warning>You cannot merge the company into itself</Warning>;
  // A count that is missing is taken as 0. With 3 devices kept and 5 added, the line reads "Total
  // Devices: 3 + 5 = 8".
  const totals = COUNTS.map(([label, field]) => ({ label, kept: survivor[field] ?? 0, added: victim[field] ?? 0 }));
  return (
    <div>
      <Typography variant="h6">{nameAndCode(victim)}</Typography>
      <Typography variant="body2">will be merged into</Typography>
      <Typography variant="h6">{nameAndCode(survivor)}</Typography>
      <Box sx={{ my: 2 }}>
        {totals.map(({ label, kept, added }) => (
          <Typography key={label} variant="body2">
            Total {label}: {kept}
            <span style={{ fontVariant: "small-caps" }}>
              &nbsp;+ {added} = {kept + added}
            </span>
          </Typography>
        ))}
      </Box>
      {totals.every(({ kept, added }) => kept < added) && (
        <Warning>
          {`You are about to merge existing company ${victim.companyName} \n into ${survivor.companyName} which has fewer devices, customers or locations than ${victim.companyName}. If you are not sure \n that this is exactly what you intended, contact your dealer to confirm this merge!`}
        </Warning>
      )}
    </div>
  );
}
