/*
 * Lets the user pick, drop, preview and delete a company logo. A file comes in either by a drop,
 * which calls `upload` directly, or through a hidden file input, whose change goes to `uploadFrom`
 * so that the input is emptied first. Both paths end in `useLogoPreview`, which checks the size,
 * runs the caller's `onSelect` and holds the preview shown here. While `isBusy` holds, a spinner
 * takes the place of the zone, the input and the preview.
 */
import Delete from "@mui/icons-material/Delete";
import Box from "@mui/material/Box";
import ButtonBase from "@mui/material/ButtonBase";
import CircularProgress from "@mui/material/CircularProgress";
import IconButton from "@mui/material/IconButton";
import Stack from "@mui/material/Stack";
import { useRef } from "react";
import { EmptyUploadArea } from "~/ui/upload/EmptyUploadArea";
import { isImage } from "~/ui/upload/fileRules";
import { useFileDrop } from "~/ui/upload/useFileDrop";
import { LOGO_TYPES, type LogoProps, useLogoPreview } from "./useLogoPreview";

const requirements = [{ label: "PNG or JPEG" }, { label: "350 px wide by 150 px tall" }, { label: "2MB or lower" }];

/**
 * Keyboard focus shows in the border colour, through the class that MUI's ButtonBase sets for it.
 */
const zoneStyle = {
  display: "block",
  width: "100%",
  border: "2px dashed",
  borderColor: "upload.border",
  borderRadius: 1,
  "&.Mui-focusVisible": { borderColor: "primary.main" },
};

export function LogoUploader({ id = "uploadLogoInput", name, ...props }: LogoProps) {
  const { preview, isBusy, upload, uploadFrom, askToDelete } = useLogoPreview(props);
  // The zone is a div, so its click is passed on to the hidden input through this ref. It is null
  // while the spinner is shown, as the input is unmounted then.
  const input = useRef<HTMLInputElement>(null);
  // Two files dropped together make `files.length === 1` false, so the chain stops there and
  // neither is uploaded.
  const { isDragOver, dropHandlers } = useFileDrop((files) => files.length === 1 && isImage(files[0]) && upload(files[0]), isBusy);

  return (
    <Stack {...dropHandlers} sx={{ alignItems: "center", justifyContent: "center", gap: 2, minHeight: 200, opacity: isDragOver ? 0.7 : 1 }}>
      {isBusy ? (
        <CircularProgress aria-label="Uploading logo" />
      ) : (
        <>
          <ButtonBase component="div" sx={[zoneStyle, !preview && { bgcolor: "upload.background" }]} onClick={() => input.current?.click()}>
            <EmptyUploadArea
              title="Drag & drop to upload"
              subtitle="Browse"
              requirements={requirements}
              sx={preview ? { p: 2 } : undefined}
            />
          </ButtonBase>
          <input ref={input} hidden type="file" id={id} name={name} accept={LOGO_TYPES} onChange={({ target }) => uploadFrom(target)} />
          {preview && (
            <Box sx={{ position: "relative", maxWidth: "100%", border: 1, borderColor: "divider", borderRadius: 1 }}>
              <Box
                component="img"
                alt="Logo Preview"
                src={preview}
                sx={{ display: "block", width: 350, maxWidth: "100%", height: 150, objectFit: "contain" }}
              />
              <IconButton
                size="small"
                color="error"
                aria-label="Delete logo"
                sx={{ position: "absolute", top: 4, right: 4, "&, &:hover": { bgcolor: "background.paper" } }}
                onClick={askToDelete}
              >
                <Delete fontSize="small" />
              </IconButton>
            </Box>
          )}
        </>
      )}
    </Stack>
  );
}
