/*
 * Draws a logo field: a preview of the current picture with controls to change or delete it, or a
 * single add control while there is none. The preview, the busy state, the upload and the delete
 * request come from useLogoPreview, and the component itself keeps just the file picked last. A
 * pick takes two paths at once, since the file goes to uploadFrom and also becomes the value that
 * useFormEntry reports to the surrounding form.
 */
import Box from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { type ReactNode, useState } from "react";
import { FontIcon } from "~/ui/icons/FontIcon";
import { useFormEntry } from "~/ui/older/fields/useFormEntry";
import { IconButton } from "~/ui/older/IconButton";
import { LegacyProgress } from "~/ui/older/LegacyProgress";
import { LOGO_TYPES, type LogoProps, useLogoPreview } from "../../logo/useLogoPreview";

type Props = LogoProps & { label: string; value?: unknown; required?: boolean };

/**
 * The picture inside is 148 high, which is these 150 less a border of 1 pixel above and below.
 * With minWidth 0 the box can shrink below 350 in the flex row of a narrow screen.
 */
const imageBox = { display: "grid", placeItems: "center", width: 350, minWidth: 0, height: 150, border: 1, borderColor: "divider" };

/**
 * `id` reaches only the edit icon, and only when it differs from the default: the file input
 * beside that icon already carries "editFile", and one page must not hold the same id twice.
 */
export function LegacyLogoUploader({ id = "editFile", name, label, value, required, ...props }: Props) {
  const { preview, isBusy, uploadFrom, askToDelete } = useLogoPreview(props);
  const [picked, setPicked] = useState<File>();
  // A picked file wins over the `value` passed in. Before a pick isComplete is false and
  // isRequired follows the prop; after one both are true, even for an optional logo.
  useFormEntry(name, { value: picked ?? value, isRequired: required || Boolean(picked), isComplete: Boolean(picked) });

  function pick(input: HTMLInputElement) {
    const file = uploadFrom(input);
    // When uploadFrom hands back no file, an earlier pick stays in place and the form entry does
    // not fall back to `value`.
    if (file) setPicked(file);
  }

  return (
    <div>
      <Typography variant="h4" gutterBottom>
        {label}
      </Typography>
      <Stack direction="row" sx={{ alignItems: "center", flexWrap: "wrap", gap: 3 }}>
        <Stack direction="row" sx={{ alignItems: "center", gap: 2, maxWidth: "100%" }}>
          <Box sx={imageBox}>
            {isBusy && <LegacyProgress />}
            {!isBusy && preview && (
              <Box component="img" alt="Logo Preview" src={preview} sx={{ width: "100%", height: 148, objectFit: "contain" }} />
            )}
            {!isBusy && !preview && (
              <FileChoice id="fileUploader" name={`Add ${label}`} onPick={pick}>
                <FontIcon variant="add" color="primary" size="x-large" />
                {label}
              </FileChoice>
            )}
          </Box>
          {preview && (
            <Stack sx={{ alignItems: "center", gap: 2 }}>
              <FileChoice id="editFile" name={`Change ${label}`} disabled={isBusy} onPick={pick}>
                <FontIcon id={id === "editFile" ? undefined : id} variant="edit" color="info" size="x-large" />
              </FileChoice>
              <IconButton
                aria-label="Delete logo"
                iconVariant="trash"
                color="danger"
                size="x-large"
                disabled={isBusy}
                onClick={askToDelete}
              />
            </Stack>
          )}
        </Stack>
        <Stack sx={{ flex: "1 1 16rem", gap: 2 }}>
          <Typography variant="body2" color="textSecondary">
            Required: PNG or JPEG formats
            <br />
            The optimal logo dimensions are 350 pixels wide by 150 pixels tall. The file size must be 2MB or lower.
          </Typography>
          <Typography variant="body2" color="textSecondary">
            Logos work best without a background color.
            <br />
            If no logo is uploaded, the Velmora Connect logo will continue to display.
          </Typography>
        </Stack>
      </Stack>
    </div>
  );
}

// The input is unseen but not hidden, so that the keyboard reaches it.
const choiceStyle = {
  position: "relative",
  display: "flex",
  alignItems: "center",
  gap: 1,
  p: 1,
  cursor: "pointer",
  "& input": { position: "absolute", width: "1px", opacity: 0 },
  "&:has(:focus-visible)": { outline: "2px solid", outlineColor: "primary.main" },
};

type FileChoiceProps = { id: string; name: string; disabled?: boolean; onPick: (input: HTMLInputElement) => void; children: ReactNode };

/**
 * The label wraps its input, so a click on the icon or text opens the file dialog without a
 * `htmlFor`. The aria-label is needed because the edit variant has an icon and no text.
 */
function FileChoice({ id, name, disabled, onPick, children }: FileChoiceProps) {
  return (
    <Box component="label" sx={choiceStyle}>
      <input type="file" id={id} aria-label={name} accept={LOGO_TYPES} disabled={disabled} onChange={({ target }) => onPick(target)} />
      {children}
    </Box>
  );
}
