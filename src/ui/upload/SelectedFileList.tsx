/*
 * Lists files in the order given, each with a thumbnail or a plain icon, its size and, if deletion
 * is allowed, a remove button. It keeps no state: a removal is reported by index, and the list
 * changes when a new `files` array comes in.
 */
import DeleteOutlined from "@mui/icons-material/DeleteOutlined";
import InsertDriveFileOutlined from "@mui/icons-material/InsertDriveFileOutlined";
import Box from "@mui/material/Box";
import IconButton from "@mui/material/IconButton";
import Typography from "@mui/material/Typography";
import { FileImage } from "./FileImage";
import { fileSizeText, isImage } from "./fileRules";

interface Props {
  files: File[];
  /** Drawn as a link; its click, like any other, reaches the area around the list. */
  browseText?: string;
  /**
   * Gets the position in `files`, since a name may occur twice. Without it no remove buttons are
   * drawn.
   */
  onDelete?: (index: number) => void;
}

/**
 * Thumbnails have an empty alt because the name stands beside them. The text box has a minWidth of
 * 0 so that it can shrink: a long name is then cut instead of pushing the button out of the row.
 */
export function SelectedFileList({ files, browseText, onDelete }: Props) {
  return (
    <Box sx={{ p: 3 }}>
      <Box sx={{ display: "flex", justifyContent: "space-between", gap: 2 }}>
        <Typography sx={{ fontWeight: 500 }}>Selected Files ({files.length})</Typography>
        {browseText && (
          <Typography color="primary" sx={{ textDecoration: "underline" }}>
            {browseText}
          </Typography>
        )}
      </Box>
      <Box component="ul" sx={{ m: 0, p: 0, listStyle: "none" }}>
        {files.map((file, index) => (
          <Box
            // biome-ignore lint/suspicious/noArrayIndexKey: one drop can bring equal names from different folders.
            key={`${file.name}-${index}`}
            component="li"
            data-testid={`file-item-${index}`}
            sx={{ display: "flex", alignItems: "center", gap: 2, mt: 2 }}
          >
            {isImage(file) ? (
              <FileImage file={file} alt="" width={40} height={40} style={{ objectFit: "cover", borderRadius: 4 }} />
            ) : (
              <InsertDriveFileOutlined color="action" sx={{ fontSize: 40 }} />
            )}
            <Box sx={{ flex: 1, minWidth: 0 }}>
              <Typography noWrap>{file.name}</Typography>
              <Typography variant="body2" color="textSecondary">
                {fileSizeText(file.size)}
              </Typography>
            </Box>
            {onDelete && (
              <IconButton
                data-testid={`delete-file-button-${index}`}
                aria-label={`Remove ${file.name}`}
                onClick={(event) => {
                  // Without this, removing a file would also click the area around the list and
                  // open the chooser.
                  event.stopPropagation();
                  // The index belongs to the array of this render; after a removal, the files
                  // behind it move up by one.
                  onDelete(index);
                }}
              >
                <DeleteOutlined />
              </IconButton>
            )}
          </Box>
        ))}
      </Box>
    </Box>
  );
}
