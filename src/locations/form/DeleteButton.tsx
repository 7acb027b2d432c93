/*
 * Shows a delete button that works only with the permission to delete; otherwise it is disabled
 * and wrapped in an explanation.
 */
import InfoOutlinedIcon from "@mui/icons-material/InfoOutlined";
import Box from "@mui/material/Box";
import Button, { type ButtonProps } from "@mui/material/Button";
import { Explanation } from "~/ui/text/Explanation";

type Props = ButtonProps & { subject: "customer" | "location"; canDelete: boolean | undefined };

export function DeleteButton({ subject, canDelete, sx, ...props }: Props) {
  // The caller's props come after the defaults and can override them. `sx` is kept apart because
  // it belongs on the outermost element, which is the button in one case and the span in the
  // other.
  const button = { color: "error", variant: "text", size: "large", ...props } as const;
  // An undefined `canDelete`, as in a record without the field, counts as no permission.
  if (canDelete) return <Button {...button} sx={sx} />;
  return (
    <Explanation describeChild title={`You do not have delete permissions on this ${subject}.`}>
      {/* A disabled button takes neither the pointer nor the focus. */}
      <Box component="span" tabIndex={0} sx={sx}>
        <Button {...button} disabled endIcon={<InfoOutlinedIcon />} />
      </Box>
    </Explanation>
  );
}
