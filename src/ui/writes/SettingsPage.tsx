import Stack from "@mui/material/Stack";
import type { ReactNode } from "react";
import { PageLoadingIndicator } from "../feedback/PageLoadingIndicator";
import { WaitOrFailure } from "../feedback/WaitOrFailure";
import { PageBase } from "../page/PageBase";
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
  /** On wide windows, in pixels: the buttons stand at the end of the fields, not of the window. */
  useMaxWidth?: number;
  /** The form. `leave` serves Cancel and the end of a save; it moves nobody who has gone on. */
  children(stored: Stored, leave: () => void): ReactNode;
};

const endWithTheFields = { "& .Footer__wrapper": { px: 0 } };

/** A page whose form, and so its Save, exists only once what it will overwrite has been read. */
export function SettingsPage<Stored extends object>({ backTo, read, failureText, children, ...frame }: Props<Stored>) {
  const stored = useFreshRead(read);
  const { goBackOr } = useLeaveScreen();
  const leave = () => goBackOr(backTo);

  return (
    <PageBase page={frame.title.toLowerCase().replaceAll(" ", "-")} backClickHandler={leave} {...frame}>
      <Stack spacing={3} sx={endWithTheFields}>
        {stored.currentData ? (
          children(stored.currentData, leave)
        ) : (
          <WaitOrFailure read={stored} text={failureText} wait={<PageLoadingIndicator />} />
        )}
      </Stack>
    </PageBase>
  );
}
