/*
 * Draws the inside of an upload area that has no file yet: icon, title, browse text, requirements
 * and error. While a file is being read, a spinner replaces all of these, the error included.
 * Nothing here handles clicks or drops; they bubble to the element around it.
 */
import CloudUploadOutlined from "@mui/icons-material/CloudUploadOutlined";
import Box from "@mui/material/Box";
import CircularProgress from "@mui/material/CircularProgress";
import type { SxProps, Theme } from "@mui/material/styles";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import { sxList } from "~/ui/theme/sxList";
import type { FileRequirement } from "./fileRules";

interface Props {
  title: string;
  subtitle: string;
  /**
   * An empty list leaves out the header as well.
   */
  requirements: FileRequirement[];
  /**
   * An explicit undefined also gives the cloud, so a parent can pass on an icon it didn't get.
   */
  icon?: ReactNode;
  /**
   * Besides being shown as an alert, it turns the icon and the subtitle to error colours.
   */
  error?: string;
  isReading?: boolean;
  sx?: SxProps<Theme>;
}

/** The invitation to drop or browse. */
export function EmptyUploadArea({ title, subtitle, requirements, icon = <CloudUploadOutlined />, error, isReading, sx }: Props) {
  // The caller's `sx` comes last in the list, so it wins over the padding and the centring.
  return (
    <Box data-testid="upload-area-container" sx={sxList({ p: 4, textAlign: "center" }, sx)}>
      {isReading ? (
        <CircularProgress aria-label="Reading file" />
      ) : (
        <>
          <Box sx={{ color: error ? "error.main" : "#b8b8b8", lineHeight: 0, mb: 1, "& > svg": { fontSize: 59 } }}>{icon}</Box>
          <Typography data-testid="title-typography" sx={{ fontWeight: 500 }}>
            {title}
          </Typography>
          <Typography data-testid="parent-typography" variant="body2">
            or{" "}
            <Box component="span" data-testid="subtitle-typography" sx={{ color: error ? "ink.error" : "ink.primary", fontWeight: 500 }}>
              {subtitle}
            </Box>
          </Typography>
          {requirements.length > 0 && <Requirements requirements={requirements} />}
          {error && (
            <Typography data-testid="error-typography" role="alert" variant="body2" color="error" sx={{ mt: 2 }}>
              {error}
            </Typography>
          )}
        </>
      )}
    </Box>
  );
}

/**
 * A requirement with a value reads like "Maximum size: 2 MB", one without is its label alone. The
 * label is also the React key, so no two in a list may be equal.
 */
function Requirements({ requirements }: Pick<Props, "requirements">) {
  return (
    <>
      <Typography data-testid="requirements-header" component="p" variant="caption" sx={{ mt: 3 }}>
        File Requirements
      </Typography>
      <Box component="ul" data-testid="requirements-list" sx={{ m: 0, p: 0, listStyle: "none" }}>
        {requirements.map(({ label, value }) => (
          <Typography key={label} component="li" variant="body2" color="textSecondary">
            {value ? `${label}: ${value}` : label}
          </Typography>
        ))}
      </Box>
    </>
  );
}
