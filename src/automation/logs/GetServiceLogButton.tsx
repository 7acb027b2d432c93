/*
 * Downloads the log of one service and saves it as a file named after the service. A click reads
 * the log from the controller, hands the text to `saveFile`, and reports each outcome in a
 * snackbar. The button shows its progress from the click until a second after the read and the
 * saving have ended. It is disabled for a service without a log destination.
 */
import Button from "@mui/material/Button";
import { useState } from "react";
import { useParams } from "react-router";
import { failureKind, failureText } from "~/services/failure";
import { capitalize } from "~/services/format/capitalize";
import { getPlatform } from "~/services/phone/platform";
import { saveFile } from "~/services/phone/saveFile";
import { waitSeconds } from "~/services/waitSeconds";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import type { ControllerServiceRow } from "./controllerServices";
import { readServiceLog } from "./controllerServices.slice";

/**
 * Only a failure that carries an answer may have a reason worth showing. Its `internalError` is
 * capitalized, so "log is rotating" is shown as "Log is rotating"; other kinds get the general
 * text.
 */
function logFailureText(failure: unknown) {
  if (failureKind(failure) !== "answered") return "Sorry, something went wrong. Please, try again later.";
  return capitalize(failureText(failure, "Download Service Log can not be downloaded. Please try again.", ["internalError"]));
}

export function GetServiceLogButton({ row, tabIndex }: { row: ControllerServiceRow; tabIndex?: number }) {
  const { deviceId = "" } = useParams();
  const { enqueueInfoSnackbar, enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const [isLoading, setIsLoading] = useState(false);

  // An answer without `log` still gives a file, an empty one. The success message is left to
  // platforms that are not native.
  async function save({ log }: { log?: string }) {
    const isSaved = await saveFile(`${row.id}.log`, log ?? "", "text/plain;charset=utf-8");
    if (!isSaved) enqueueErrorSnackbar("Error downloading config");
    else if (!getPlatform().isNative)
      enqueueSuccessSnackbar("Download complete. The service log has been successfully saved to your device.");
  }

  async function download() {
    setIsLoading(true);
    enqueueInfoSnackbar("Downloading log started");
    // The second handler of `then` turns a failed read into a message, so the function runs on and
    // the progress ends below.
    await readServiceLog({ deviceId, serviceName: row.id }).then(save, (failure) => enqueueErrorSnackbar(logFailureText(failure)));
    // Most logs are there at once: the progress would only flicker.
    await waitSeconds(1);
    setIsLoading(false);
  }

  return (
    <Button
      variant="text"
      size="small"
      tabIndex={tabIndex}
      loading={isLoading}
      disabled={!row.loggerDestination}
      onClick={download}
      sx={{ flex: "none", px: 0.5, whiteSpace: "nowrap" }}
    >
      Get Log
    </Button>
  );
}
