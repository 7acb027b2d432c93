/*
 * Asks the service for the address of a file and then has the browser follow it through a
 * temporary link. The button shows that it is at work until the answer is there. A failed request
 * and an unusable address end alike, in a message in the snackbar queue.
 */
import DownloadIcon from "@mui/icons-material/Download";
import Button from "@mui/material/Button";
import { use, useState } from "react";
import { apiClient } from "~/services/apiClient";
import { SnackbarQueueContext } from "../snackbar/SnackbarQueueProvider";

type Props = {
  /** A service path that answers with the address of the file. */
  url: string;
  id?: string;
  disabled?: boolean;
};

export function DownloadFileButton({ url, id, disabled = false }: Props) {
  const snackbars = use(SnackbarQueueContext);

  const [isAsking, setIsAsking] = useState(false);

  async function download() {
    setIsAsking(true);
    try {
      const { data } = await apiClient.get<{ url?: string }>(url);
      // Inside the `try`, so that an address it refuses is reported like a failed request.
      followLink(data.url);
    } catch {
      snackbars.enqueue({ content: "Something went wrong. Please try again", color: "danger", lifespan: 3000 });
    }
    // Reached after success and failure alike, because the `catch` throws nothing on. Without it
    // the button would stay busy.
    setIsAsking(false);
  }

  return (
    <Button
      id={id}
      variant="text"
      size="large"
      startIcon={<DownloadIcon />}
      loading={isAsking}
      loadingPosition="start"
      disabled={disabled}
      onClick={download}
    >
      Download CSV
    </Button>
  );
}

/**
 * A relative address is resolved against the page and passes with the page's own protocol:
 * "/files/a.csv" on an https page counts as "https:". One that cannot be parsed makes `URL` throw,
 * which the caller handles the same way.
 */
function followLink(address: string | undefined) {
  // A "javascript:" address would run with the user's session.
  if (!address || !/^https?:$/.test(new URL(address, location.href).protocol)) throw new Error("The answer names no file.");
  const link = Object.assign(document.createElement("a"), { href: address, download: "" });
  document.body.append(link);
  link.click();
  link.remove();
}
