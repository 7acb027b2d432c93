import LinearProgress from "@mui/material/LinearProgress";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { type ReactNode, useEffect, useEffectEvent } from "react";
import { useNavigate } from "react-router";
import { failureMessage, withLostAnswer } from "~/services/failure";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { MessageDialog } from "../MessageDialog";
import { usePostCompaniesSignupconfirmV1Mutation } from "../sign-up/signUp.slice";
import { UnauthenticatedPath } from "../UnauthenticatedPath";
import { useOnceFor } from "../useOnceFor";

type Props = {
  signUpConfirmId: string;
  isLegacy: boolean;
  /** What stands behind the dialog of a failure. */
  children: ReactNode;
};

/** Where the link in a sign-up's e-mail leads. */
export function SignupConfirmation({ signUpConfirmId, isLegacy, children }: Props) {
  const navigate = useNavigate();
  const { enqueueSuccessSnackbar } = useSnackbar({ autoHideDuration: isLegacy ? 5000 : 4000 });
  const [completeSignup, { isSuccess, error }] = usePostCompaniesSignupconfirmV1Mutation();
  useOnceFor(signUpConfirmId, () => completeSignup({ signUpConfirmId }));

  // The link is good once: Back must not lead to it again.
  const leave = () => navigate(isLegacy ? "/" : UnauthenticatedPath.LoginPath, { replace: true });

  // Follows the outcome, not the request, which leaves before the flags have chosen the generation.
  const welcome = useEffectEvent(() => {
    enqueueSuccessSnackbar("Your Velmora signup is complete, and you may now log in.");
    leave();
  });
  useEffect(() => {
    if (isSuccess) welcome();
  }, [isSuccess]);

  if (!error) {
    return (
      <Stack spacing={3} sx={{ py: 5 }}>
        <Typography id="signup-confirmation" sx={{ textAlign: "center" }}>
          Veryfing your account
        </Typography>
        <LinearProgress aria-labelledby="signup-confirmation" />
      </Stack>
    );
  }

  const told = isLegacy ? failureMessage(error) : undefined;
  return (
    <>
      {children}
      <MessageDialog
        title={told?.title || "There was an error"}
        titleId="login-dialog-title"
        descriptionId="login-dialog-description"
        onClose={leave}
      >
        {withLostAnswer(told?.description || "Unable to complete sign up!", error)}
      </MessageDialog>
    </>
  );
}
