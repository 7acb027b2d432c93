/*
 * Asks the user to type a given text again before a confirmation goes through. The typed text
 * belongs to the parent: it comes in as `typed` and every change goes out through `onType`, so the
 * parent can make its own use of it. Held here is only whether typing has begun, which decides
 * when a mismatch shows as an error.
 */
import Box from "@mui/material/Box";
import { keyframes } from "@mui/material/styles";
import Typography from "@mui/material/Typography";
import { useId, useState } from "react";
import { UpperCaseField } from "../UpperCaseField";

/**
 * CSS cannot animate towards an automatic height, so the limit on the height grows instead. Once
 * the animation ends, the limit is gone.
 */
const unfold = keyframes`
  from { max-height: 0; overflow: hidden }
  to { max-height: 1000px; overflow: hidden }
`;

const withoutSpellingAids = { autoComplete: "off", autoCorrect: "off", spellCheck: false };

type Props = {
  confirmText: string;
  reason?: string;
  typed: string;
  onType: (typed: string) => void;
  /** The box of `DialogAsyncProvider`: a narrow field with the browser's aids, under a prompt that can be copied. */
  isAsync: boolean;
};

export function DialogConfirmVerification({ confirmText, reason, typed, onType, isAsync }: Props) {
  const promptId = useId();
  // Stays true from the first change on, so an untouched field shows no error but one that was
  // emptied again does.
  const [hasTyped, setHasTyped] = useState(false);
  // The comparison is exact. For the text "DELETE", "DEL" is an error and so is "DELETE" with a
  // trailing blank.
  const isWrong = hasTyped && typed !== confirmText;

  return (
    <Box
      sx={{ mt: 3, animation: `${unfold} 0.3s ease-in` }}
      onAnimationEnd={(event) => event.currentTarget.scrollIntoView({ block: "nearest" })}
    >
      <Typography id={promptId} sx={{ mb: 1, userSelect: isAsync ? undefined : "none" }}>
        {`${reason ? `${reason}, type` : "Type"} '${confirmText}' below${isAsync ? "." : ":"}`}
      </Typography>
      <UpperCaseField
        name="confirmText"
        required
        placeholder={confirmText}
        value={typed}
        onChange={(text) => {
          setHasTyped(true);
          onType(text);
        }}
        error={isWrong}
        // The blank keeps the line, so that the buttons stay where they are.
        helperText={isWrong ? `Please type '${confirmText}'` : " "}
        slotProps={{ htmlInput: { "aria-labelledby": promptId, ...(!isAsync && withoutSpellingAids) } }}
        sx={{ maxWidth: isAsync ? "50%" : undefined }}
      />
    </Box>
  );
}
