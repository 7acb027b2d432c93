import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import DialogTitle from "@mui/material/DialogTitle";
import TextField from "@mui/material/TextField";
import { type ReactNode, useId, useState } from "react";
import { useApiErrorSnackbar } from "~/ui/snackbar/useApiErrorSnackbar";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { DialogButton } from "../DialogButton";
import { DialogForm } from "../DialogForm";
import { useAutoFocus } from "../useAutoFocus";

type Props = {
  /** The word to type, in this very case. Empty: one step, nothing to type. */
  validationKey?: string;
  isOpen: boolean;
  /** The user cancelled. After `onSubmit` the dialog closes by itself, and opens again only once `isOpen` has been false. */
  onClose: () => void;
  /** Must reject when the removal fails: `unwrap()` a mutation. */
  onSubmit: () => unknown;
  successfulMessage?: string;
  title?: ReactNode;
  subTitle?: ReactNode;
  description?: ReactNode;
  helperMessage?: ReactNode;
  deleteButtonLabel?: ReactNode;
  /** No snackbar: the caller reports the outcome. */
  handleMessagesExternally?: boolean;
  testId?: string;
};

/** Asks whether to continue, has a word typed, runs the removal and reports how it went. */
export function RemoveConfirmationDialog(props: Props) {
  const { isOpen, validationKey = "REMOVE" } = props;
  // Each opening starts afresh, and a removal still running from the last one can't close it.
  const word = isOpen ? validationKey : undefined;
  const [opening, setOpening] = useState({ word, number: 0 });
  if (opening.word !== word) setOpening({ word, number: opening.number + (isOpen ? 1 : 0) });
  // While it fades out, its owner may have forgotten already what it asked about.
  const [asked, setAsked] = useState(props);
  if (isOpen && asked !== props) setAsked(props);

  return <Opening key={opening.number} {...asked} isOpen={isOpen} validationKey={validationKey} />;
}

function Opening({
  validationKey,
  isOpen,
  onClose,
  onSubmit,
  successfulMessage,
  title = "Remove?",
  subTitle = "Are you sure you want to remove?",
  description = "This action cannot be undone.",
  helperMessage,
  deleteButtonLabel = "Delete",
  handleMessagesExternally = false,
  testId,
}: Props & { validationKey: string }) {
  const { enqueueSuccessSnackbar } = useSnackbar();
  const reportFailure = useApiErrorSnackbar();
  const textId = useId();
  const [step, setStep] = useState<"asking" | "typing" | "removing" | "done">(validationKey ? "asking" : "typing");
  const [typed, setTyped] = useState("");
  const isMatch = typed === validationKey;

  async function submit() {
    if (!isOpen || step !== "typing" || !isMatch) return;
    setStep("removing");
    try {
      await onSubmit();
      if (!handleMessagesExternally) enqueueSuccessSnackbar(successfulMessage || "Deleted successfully");
    } catch (failure) {
      if (!handleMessagesExternally) reportFailure(failure);
    }
    setStep("done");
  }

  return (
    <Dialog
      open={isOpen && step !== "done"}
      fullWidth
      data-testid={testId}
      aria-describedby={textId}
      // A dialog that closes looks like a removal that was called off.
      onClose={() => step !== "removing" && onClose()}
      // The dialog often belongs to a row that opens when clicked.
      onClick={(event) => event.stopPropagation()}
    >
      <DialogTitle>{title}</DialogTitle>
      <DialogForm onSubmit={step === "asking" ? () => setStep("typing") : submit}>
        <DialogContent>
          <div id={textId}>
            {subTitle && <DialogContentText component="div">{subTitle}</DialogContentText>}
            <DialogContentText component="div" sx={{ mt: subTitle ? 0 : 2 }}>
              {description}
            </DialogContentText>
          </div>
          {validationKey && step !== "asking" && (
            <WordField word={validationKey} instruction={helperMessage} typed={typed} onType={setTyped} />
          )}
        </DialogContent>
        <DialogActions>
          <DialogButton variant="text" disabled={step === "removing"} onClick={() => onClose()}>
            Cancel
          </DialogButton>
          <DialogButton type="submit" color="error" autoFocus disabled={step !== "asking" && !isMatch} loading={step === "removing"}>
            {step === "asking" ? "Yes, Continue" : deleteButtonLabel}
          </DialogButton>
        </DialogActions>
      </DialogForm>
    </Dialog>
  );
}

type WordFieldProps = { word: string; instruction: ReactNode; typed: string; onType: (typed: string) => void };

function WordField({ word, instruction, typed, onType }: WordFieldProps) {
  const instructionId = useId();
  const [hasTyped, setHasTyped] = useState(false);
  const isWrong = hasTyped && !typed.includes(word);
  return (
    <>
      <DialogContentText id={instructionId} component="div" sx={{ mt: 3, mb: 1, fontWeight: "bold" }}>
        {instruction || `To delete type ${word} below:`}
      </DialogContentText>
      <TextField
        name="validation"
        required
        inputRef={useAutoFocus<HTMLInputElement>()}
        value={typed}
        onChange={(event) => {
          setHasTyped(true);
          onType(event.target.value);
        }}
        error={isWrong}
        helperText={isWrong ? `Your input doesn't match ${word}` : " "}
        slotProps={{ htmlInput: { "aria-labelledby": instructionId, autoComplete: "off", autoCorrect: "off", spellCheck: false } }}
      />
    </>
  );
}
