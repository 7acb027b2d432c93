/*
 * Gives the dialogs of the required actions a common frame and two smaller parts.
 * RequiredActionLayout stacks the texts, the caller's own content and the info box above a row of
 * buttons. The buttons are built by each dialog, usually from ActionButton, and handed in ready
 * made. It holds no state and doesn't draw the surrounding window, so closing is left to the
 * buttons' handlers.
 */
import Alert from "@mui/material/Alert";
import Button, { type ButtonProps } from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import DialogTitle from "@mui/material/DialogTitle";
import Paper from "@mui/material/Paper";
import Stack from "@mui/material/Stack";
import type { SxProps, Theme } from "@mui/material/styles";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import type { LinkProps } from "react-router";

type Props = {
  title?: string;
  description?: string;
  descriptionSx?: SxProps<Theme>;
  /**
   * Required, but may be empty: the info box is then left out altogether.
   */
  info: string;
  actions: ReactNode;
  children?: ReactNode;
};

/** What the dialog of every required action draws inside its host's window. */
export function RequiredActionLayout({ title, description, descriptionSx, info, actions, children }: Props) {
  return (
    <>
      <DialogTitle>{title}</DialogTitle>
      <DialogContent>
        <Stack spacing={2} sx={{ overflowWrap: "anywhere" }}>
          <DialogContentText id="alert-dialog-description" sx={descriptionSx}>
            {description}
          </DialogContentText>
          {children}
          {info && <Alert severity="info">{info}</Alert>}
        </Stack>
      </DialogContent>
      <DialogActions>{actions}</DialogActions>
    </>
  );
}

/**
 * The given props come last and so win over the defaults. An sx from the caller replaces the one
 * here entirely, upper case included. The link props let a button act as a router link.
 */
export function ActionButton(props: ButtonProps & Partial<Pick<LinkProps, "to" | "state">>) {
  return <Button variant="text" sx={{ textTransform: "uppercase" }} {...props} />;
}

type Place = { heading?: string; customerName: string; locationName: string };

/**
 * The heading is both the visible title and the accessible name of the group, so the two can't
 * drift apart.
 */
export function PlaceBox({ heading = "Customer / Location Information", customerName, locationName }: Place) {
  return (
    <Paper variant="outlined" role="group" aria-label={heading} sx={{ p: 2 }}>
      <Typography gutterBottom sx={{ fontWeight: 500 }}>
        {heading}
      </Typography>
      <PlaceLine label="CUSTOMER:" name={customerName} />
      <PlaceLine label="LOCATION:" name={locationName} />
    </Paper>
  );
}

/**
 * The non-breaking space keeps the label from being parted from the start of the name at a line
 * end.
 */
function PlaceLine({ label, name }: { label: string; name: string }) {
  return (
    <Typography variant="body2">
      <Typography component="span" variant="inherit" color="textSecondary">
        {label}
      </Typography>
      &nbsp;{name}
    </Typography>
  );
}
