/*
 * Shows one chosen file with its name and size: an image at the given dimensions, or else an icon
 * with the media type. Whether it is an image is judged by the file's declared type, not its
 * content. An image needs no `preview` to appear, because FileImage falls back to the file itself.
 */
import DeleteOutlined from "@mui/icons-material/DeleteOutlined";
import InsertDriveFileOutlined from "@mui/icons-material/InsertDriveFileOutlined";
import Box from "@mui/material/Box";
import IconButton from "@mui/material/IconButton";
import type { SxProps, Theme } from "@mui/material/styles";
import Typography from "@mui/material/Typography";
import { sxList } from "~/ui/theme/sxList";
import { FileImage } from "./FileImage";
import { fileSizeText, isImage } from "./fileRules";

/**
 * Goes straight into the image's style, so a number means pixels and a string is a CSS length such
 * as "50%". A wider image is still held to the width of its container.
 */
export type PreviewDimensions = { width: number | string; height: number | string };

interface Props {
  file: File;
  /**
   * Takes precedence over the file's own content, and is used for images only.
   */
  preview?: string;
  dimensions: PreviewDimensions;
  /**
   * Without it no delete button is drawn.
   */
  onDelete?: () => void;
  sx?: SxProps<Theme>;
}

export function SingleFilePreview({ file, preview, dimensions, onDelete, sx }: Props) {
  return (
    <Box data-testid="single-preview-container" sx={sxList({ position: "relative", px: 8, py: 4, textAlign: "center" }, sx)}>
      {isImage(file) ? (
        <FileImage
          data-testid="file-preview-image"
          file={file}
          src={preview}
          alt="File Preview"
          style={{ ...dimensions, maxWidth: "100%", objectFit: "contain" }}
        />
      ) : (
        <>
          <InsertDriveFileOutlined data-testid="file-preview-icon" color="action" sx={{ fontSize: 48 }} />
          <Typography data-testid="file-type-typography" variant="body2" color="textSecondary">
            {file.type || "File"}
          </Typography>
        </>
      )}
      <Typography data-testid="file-name-typography" sx={{ mt: 1, overflowWrap: "anywhere" }}>
        {file.name}
      </Typography>
      <Typography data-testid="file-size-typography" variant="body2" color="textSecondary">
        {fileSizeText(file.size)}
      </Typography>
      {onDelete && (
        <IconButton
          data-testid="delete-file-button"
          aria-label={`Remove ${file.name}`}
          onClick={(event) => {
            // The click would otherwise reach the upload area around the preview and open the
            // chooser just as the file goes.
            event.stopPropagation();
            onDelete();
          }}
          sx={{ position: "absolute", top: 4, right: 4 }}
        >
          <DeleteOutlined />
        </IconButton>
      )}
    </Box>
  );
}
