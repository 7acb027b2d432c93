import type { ReactNode } from "react";

/** What a screen asks the dialog service to show. */
export type DialogRecord = {
  variant?: "alert" | "confirm" | "content" | "progress" | "default";
  titleContent?: ReactNode;
  content?: ReactNode;
  confirmButtonContent?: ReactNode;
  confirmButtonId?: string;
  closeButtonContent?: ReactNode;
  closeButtonId?: string;
  checkboxContent?: ReactNode;
  checkboxId?: string;
  isCheckboxChecked?: boolean;
  extraButtonContent?: ReactNode;
  extraButtonId?: string;
  extraButtonOnClick?: () => void;
  /** Draws this request with the newer set, whatever the flag says. */
  v2?: boolean;
  /** Newer set: the upper-case word to type before confirming. The older set ignores it, so pass `v2` along. */
  confirmText?: string;
  /** Newer set: the start of the typing prompt. */
  reason?: string;
  /** Older set: colours the title and picks its glyph. */
  color?: "warning" | "danger" | "error" | "success" | "info";
  /** Older set: a glyph in place of the colour's. */
  icon?: string;
  /** Older set. */
  className?: string;
};

export type ShownDialog = DialogRecord & { isOpen: boolean };

/** Only a confirmation answers `checked`. */
export type DialogResult = { checked?: boolean } | undefined;

export type DialogOperations = {
  /** Fulfils when the user confirms. Cancelling rejects with the value false, not with an error. */
  open: (request: DialogRecord) => Promise<DialogResult>;
  openDialog: DialogOperations["open"];
  close: (cancelled?: boolean, result?: DialogResult) => void;
};

/** What each drawn dialog of the service receives. */
export type DialogProps = { dialog: ShownDialog & Pick<DialogOperations, "close"> };
