/*
 * Lays out search results as rows and offers a button that deletes one result after asking first.
 * Neither component knows what is opened or deleted: the caller passes a callback, and the
 * controls stay locked while its promise is pending. A row is a real button only when it has
 * something to open; otherwise the same padding and flex rules go on a plain box, so both kinds
 * line up.
 */
import DeleteOutlined from "@mui/icons-material/DeleteOutlined";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import DialogTitle from "@mui/material/DialogTitle";
import IconButton from "@mui/material/IconButton";
import ListItem from "@mui/material/ListItem";
import ListItemButton from "@mui/material/ListItemButton";
import Stack from "@mui/material/Stack";
import { styled } from "@mui/material/styles";
import { type ReactNode, useState } from "react";

/** One block of `LabeledValue`s. */
export const Pairs = styled("div")(({ theme }) => ({
  display: "grid",
  gridTemplateColumns: "repeat(4, minmax(0, 1fr))",
  gap: theme.spacing(2),
  [theme.breakpoints.down("md")]: { gridTemplateColumns: "repeat(2, minmax(0, 1fr))" },
}));

// Where wide actions would squeeze the pairs, they go below them.
const content = { display: "grid", gap: 2, flex: "1 1 18rem", minWidth: 0, p: 2 };

/** Without `onClick` the row only shows. While the promise of a click is open, it takes no other. */
export function ResultRow({ onClick, actions, children }: { onClick?: () => unknown; actions?: ReactNode; children: ReactNode }) {
  const [isOpening, setIsOpening] = useState(false);

  async function open() {
    setIsOpening(true);
    // The handler may return anything: a promise keeps the row disabled until it resolves, a plain
    // value frees it again almost at once.
    await onClick?.();
    setIsOpening(false);
  }

  // The actions are a sibling of the row's button, not a child, so a click on one of them doesn't
  // also open the row and no button is nested in another.
  return (
    <ListItem disablePadding divider sx={{ flexWrap: "wrap", justifyContent: "flex-end" }}>
      {onClick ? (
        <ListItemButton sx={{ ...content, justifyContent: "stretch" }} disabled={isOpening} onClick={open}>
          {children}
        </ListItemButton>
      ) : (
        <Box sx={content}>{children}</Box>
      )}
      <Stack sx={{ alignItems: "center", gap: 1 }}>{actions}</Stack>
    </ListItem>
  );
}

type DeleteProps = {
  label: string;
  title: string;
  text: string;
  /**
   * Rendered right after `text` inside a div, so it may hold block elements such as `Pairs`.
   */
  target: ReactNode;
  /**
   * Locks only the icon that opens the question; the buttons of an open question follow `isAsking`
   * and `isDeleting`.
   */
  disabled: boolean;
  onDelete: () => Promise<void>;
};

export function DeleteResultButton({ label, title, text, target, disabled, onDelete }: DeleteProps) {
  const [isAsking, setIsAsking] = useState(false);
  const [isDeleting, setIsDeleting] = useState(false);

  // The question stays up while the deletion runs, with "No" and closing blocked. Both resets
  // after the wait land in one render. "Yes" also depends on `isAsking`, because the dialog stays
  // mounted while it fades out and a second click then would delete again.
  async function confirm() {
    setIsDeleting(true);
    await onDelete();
    setIsDeleting(false);
    setIsAsking(false);
  }

  return (
    <>
      <IconButton aria-label={label} color="error" disabled={disabled} onClick={() => setIsAsking(true)}>
        <DeleteOutlined />
      </IconButton>
      {/* A deletion under way can't be taken back, so that closing the question must not look as if it were. */}
      <Dialog open={isAsking} onClose={() => isDeleting || setIsAsking(false)}>
        <DialogTitle>{title}</DialogTitle>
        <DialogContent>
          <DialogContentText component="div">
            {text}
            {target}
          </DialogContentText>
        </DialogContent>
        <DialogActions>
          <Button variant="text" disabled={isDeleting} onClick={() => setIsAsking(false)}>
            No
          </Button>
          <Button variant="text" loading={isDeleting} disabled={!isAsking} onClick={confirm}>
            Yes
          </Button>
        </DialogActions>
      </Dialog>
    </>
  );
}
