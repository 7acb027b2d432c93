import { useState } from "react";
import { failureText } from "~/services/failure";
import type { CompanyLogo } from "~/services/slices/companies.slice";
import { isConfirmed } from "~/ui/dialogs/isConfirmed";
import { useDialog } from "~/ui/dialogs/useDialog";
import { useFollowingState } from "~/ui/fields/useFollowingState";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { DEFAULT_MAX_SIZE } from "~/ui/upload/fileRules";
import { readAsDataUrl } from "~/ui/upload/readAsDataUrl";

export const LOGO_TYPES = "image/png, image/jpeg";

/** `data` is the file's content as a data URL. */
export type PickedFile = File & { data: string };

export type LogoProps = {
  id?: string;
  name?: string;
  imgUrl?: string | null;
  /** Both reject when they have failed, after telling the user. */
  onSelect: (file: PickedFile) => Promise<unknown>;
  onDelete: () => Promise<unknown>;
};

export const toCompanyLogo = ({ data, name, type, size }: PickedFile): CompanyLogo => ({ file: data, originalName: name, type, size });

export const uploadError = (cause: unknown) => new Error(`Unable to upload image: ${failureText(cause)}`, { cause });

/** What the uploaders of both generations do: pick, upload, show, delete. */
export function useLogoPreview({ imgUrl, onSelect, onDelete }: LogoProps) {
  const { open } = useDialog();
  const { enqueueErrorSnackbar } = useSnackbar();
  const [preview, setPreview] = useFollowingState(imgUrl ?? "");
  const [isBusy, setIsBusy] = useState(false);

  async function upload(file: File) {
    if (file.size > DEFAULT_MAX_SIZE) return void enqueueErrorSnackbar("File size must be less than 2MB");
    setIsBusy(true);
    let data = "";
    try {
      data = await readAsDataUrl(file);
      await onSelect(Object.assign(file, { data }));
      setPreview(data);
    } catch {
      // The logo that was there stays. `onSelect` has told of its own failure.
      if (!data) enqueueErrorSnackbar("The file could not be read.");
    }
    setIsBusy(false);
  }

  /** Answers the picked file, and empties the input: it would stay silent if the same file were chosen again. */
  function uploadFrom(input: HTMLInputElement) {
    const file = input.files?.[0];
    input.value = "";
    if (file) void upload(file);
    return file;
  }

  async function askToDelete() {
    const answer = open({
      variant: "confirm",
      color: "danger",
      titleContent: "Delete Logo?",
      content: "Are you sure you want to delete this logo? The Velmora Connect logo will be shown in app instead.",
      closeButtonContent: "Cancel",
      confirmButtonContent: "Confirm",
    });
    if (!(await isConfirmed(answer))) return;
    setPreview("");
    // Customers go on seeing a logo whose deletion was refused.
    onDelete().catch(() => setPreview((shown) => shown || preview));
  }

  return { preview, isBusy, upload, uploadFrom, askToDelete };
}
