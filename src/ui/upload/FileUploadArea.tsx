/*
 * Renders the frame, the unseen file input and what belongs inside at the moment: the invitation,
 * one preview or a list. useFileUpload holds the files, the error and the preview, and this
 * component turns them into props and styles. Clicks on the frame go to the hook's openChooser,
 * drops to its dropHandlers. While the area is disabled or loading, input, hook and delete buttons
 * are locked together.
 */
import Box, { type BoxProps } from "@mui/material/Box";
import CircularProgress from "@mui/material/CircularProgress";
import Stack from "@mui/material/Stack";
import type { SxProps, Theme } from "@mui/material/styles";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import { sxList } from "~/ui/theme/sxList";
import { EmptyUploadArea } from "./EmptyUploadArea";
import { DEFAULT_MAX_SIZE, describeRules, type FileRequirement, type FileRules } from "./fileRules";
import { SelectedFileList } from "./SelectedFileList";
import { type PreviewDimensions, SingleFilePreview } from "./SingleFilePreview";
import { type FileChoice, useFileUpload } from "./useFileUpload";

/**
 * The Box's own `onSelect` and `sx` are left out: here onSelect receives files, and styles are
 * given separately for the wrapper, the empty content and the preview.
 */
interface AreaProps extends Partial<FileRules>, Omit<BoxProps, "onSelect" | "sx"> {
  name?: string;
  required?: boolean;
  disabled?: boolean;
  subtitle?: string;
  /** By default, `accept` and `maxSize` put into words. */
  fileRequirements?: FileRequirement[];
  icon?: ReactNode;
  /**
   * Counts for a single file only; when false, its name, size and delete button go along with the
   * image. A multiple selection is listed regardless.
   */
  showPreview?: boolean;
  showDeleteButton?: boolean;
  initialPreviewUrl?: string;
  previewDimensions?: PreviewDimensions;
  previewSx?: SxProps<Theme>;
  contentSx?: SxProps<Theme>;
  wrapperSx?: SxProps<Theme>;
  /** The last file was taken back. */
  onDelete?: () => void;
  /** The caller is uploading. */
  isLoading?: boolean;
}

/**
 * The relative position anchors both the unseen input and the uploading overlay. The focus ring is
 * drawn on the frame because the input that has the focus can't be seen.
 */
const frameStyle = {
  position: "relative",
  minHeight: 48,
  border: "2px dashed",
  borderRadius: 1,
  bgcolor: "upload.background",
  "&:has(> input:focus-visible)": { outline: "2px solid", outlineColor: "primary.main" },
  // Unseen but not hidden: the keyboard opens the chooser through it.
  "& > input": { position: "absolute", width: "1px", height: "1px", opacity: 0 },
};

/** Chooses and checks files; uploading them is the caller's. */
export function FileUploadArea(props: AreaProps & FileChoice) {
  const {
    name,
    id = "fileUploadInput",
    accept = "image/png, image/jpeg",
    multiple = false,
    maxSize = DEFAULT_MAX_SIZE,
    required = false,
    disabled = false,
    title = "Drag & drop to upload",
    subtitle = "Browse",
    fileRequirements = describeRules({ accept, maxSize }),
    icon,
    showPreview = true,
    showDeleteButton = true,
    previewDimensions = { width: 350, height: 150 },
    previewSx,
    contentSx,
    wrapperSx,
    isLoading = false,
    ...rest
  } = props;
  // These four are taken out to keep them off the Box; the hook reads them from `props`. What
  // remains goes onto the frame.
  const { initialPreviewUrl, validateFile, onSelect, onDelete, ...frameProps } = rest;
  const isLocked = disabled || isLoading;
  // `props` still holds what the caller passed, so the defaults of `accept` and `maxSize` have to
  // be laid over it. The lock replaces `disabled`, so that loading stops the hook as well.
  const upload = useFileUpload({ ...props, accept, maxSize, disabled: isLocked });
  const { files, error, isDragOver } = upload;
  // Undefined while nothing is chosen, and so the switch between the empty and the filled area.
  const [firstFile] = files;
  const canDelete = showDeleteButton && !isLocked;

  // An error outranks a drag in the border's colour, and a drag outranks `disabled` in the
  // opacity.
  const stateStyle = {
    borderColor: error ? "error.main" : isDragOver ? "primary.main" : "divider",
    opacity: isDragOver ? 0.7 : disabled ? 0.5 : 1,
    cursor: isLocked ? "not-allowed" : "pointer",
  };

  // Once a file is shown, no EmptyUploadArea is there to print an error, so the frame's tooltip
  // carries it. The hook's drop handlers are spread after frameProps and win over a caller's of
  // the same name. The input stops its own click, which would otherwise bubble to the frame and
  // ask for the chooser again.
  return (
    <Box
      title={firstFile && error}
      {...frameProps}
      {...upload.dropHandlers}
      onClick={upload.openChooser}
      sx={sxList(frameStyle, stateStyle, wrapperSx)}
    >
      <input
        ref={upload.inputRef}
        type="file"
        id={id}
        name={name}
        aria-label={title}
        accept={accept}
        multiple={multiple}
        // The input is emptied after each choice, so it cannot tell the browser that the demand is met.
        required={required && !firstFile}
        disabled={isLocked}
        onChange={upload.onFileChosen}
        onClick={(event) => event.stopPropagation()}
      />
      {firstFile ? (
        <Box sx={{ filter: isLoading ? "blur(2px)" : "none", transition: "filter 0.3s" }}>
          {multiple && (
            <SelectedFileList
              files={files}
              browseText={isLoading ? undefined : subtitle}
              onDelete={canDelete ? upload.deleteFile : undefined}
            />
          )}
          {!multiple && showPreview && (
            <SingleFilePreview
              file={firstFile}
              preview={upload.preview}
              dimensions={previewDimensions}
              onDelete={canDelete ? upload.deleteAll : undefined}
              sx={previewSx}
            />
          )}
        </Box>
      ) : (
        <EmptyUploadArea
          {...{ title, subtitle, icon, error }}
          requirements={fileRequirements}
          isReading={upload.isReading}
          sx={contentSx}
        />
      )}
      {firstFile && isLoading && <UploadingOverlay subject={multiple ? `${files.length} files` : firstFile.name} />}
    </Box>
  );
}

/**
 * Fills the frame above the blurred file. The status role lets a screen reader announce it, and a
 * long file name is cut at the frame's width.
 */
function UploadingOverlay({ subject }: { subject: string }) {
  return (
    <Stack role="status" sx={{ position: "absolute", inset: 0, px: 2, alignItems: "center", justifyContent: "center", background: veil }}>
      <CircularProgress aria-hidden size={32} sx={{ mb: 1 }} />
      <Typography>Uploading...</Typography>
      <Typography variant="body2" color="textSecondary" noWrap sx={{ maxWidth: "100%" }}>
        {subject}
      </Typography>
    </Stack>
  );
}

/**
 * As a function of the theme, it takes the background of the current mode, at 80 percent opacity.
 * It may stand below its use, because it is read only on rendering.
 */
const veil = (theme: Theme) => theme.alpha(theme.palette.background.default, 0.8);
