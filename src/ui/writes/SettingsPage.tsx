import Stack from "@mui/material/Stack";
import type { ReactNode } from "react";
import { PageLoadingIndicator } from "../feedback/PageLoadingIndicator";
import { WaitOrFailure } from "../feedback/WaitOrFailure";
import { PageTitle } from "../page/PageTitle";
import { useLeaveScreen } from "../routing/useLeaveScreen";
import { useFreshRead } from "./useFreshRead";

type Props<Stored> = {
  title: string;
  description?: ReactNode;
  /** Where leaving leads when the page was opened by its address. */
  backTo: string;
  /** A `storedRecord`'s `read`, or several in a `Promise.all`. */
  read(): Promise<Stored>;
  failureText: string;
  /** The form. `leave` serves Cancel and the end of a save; it moves nobody who has gone on. */
  children(stored: Stored, leave: () => void): ReactNode;
};

/** A page whose form, and so its Save, exists only once what it will overwrite has been read. */
export function SettingsPage<Stored extends object>({ title, description, backTo, read, failureText, children }: Props<Stored>) {
  const stored = useFreshRead(read);
  const { goBackOr } = useLeaveScreen();
  const leave = () => goBackOr(backTo);

  return (
    <Stack spacing={3} sx={{ pt: 2 }}>
      <PageTitle backArrow backClickHandler={leave} title={title} description={description} />
      {stored.currentData ? (
        children(stored.currentData, leave)
      ) : (
        <WaitOrFailure read={stored} text={failureText} wait={<PageLoadingIndicator />} />
      )}
    </Stack>
  );
}
