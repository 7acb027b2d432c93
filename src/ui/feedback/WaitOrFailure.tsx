import CircularProgress from "@mui/material/CircularProgress";
import type { ReactNode } from "react";
import { isFailedRead } from "~/services/failure";
import { ReadFailure } from "./ReadFailure";

type Read = { currentData?: unknown; error?: unknown; isFetching: boolean; refetch(): unknown };

type Props = { read: Read | Read[]; text: string; wait?: ReactNode };

const spinner = <CircularProgress aria-label="Loading" sx={{ display: "block", mx: "auto" }} />;

/** Stands where a query, or one of several, has no `currentData` yet: the wait, or the failure with another try. */
export function WaitOrFailure({ read, text, wait = spinner }: Props) {
  const failed = [read].flat().filter(isFailedRead);
  if (!failed.length) return wait;
  return (
    <ReadFailure
      text={text}
      isReloading={failed.some(({ isFetching }) => isFetching)}
      onReload={() => {
        for (const { refetch } of failed) refetch();
      }}
    />
  );
}
