import { useState } from "react";
import type { LoginResponse } from "../login/login.slice";
import { useOnceFor } from "../useOnceFor";
import { MfaEnterCodeView } from "./MfaEnterCodeView";
import { MfaResendCodeView } from "./MfaResendCodeView";
import { type MfaVerifyResponse, usePostUsersMfasendtokenV1Mutation } from "./mfa.slice";

type Props = {
  loginResponse: LoginResponse;
  username: string;
  /** Called once the reply's tokens are stored. It may name a further step. */
  onVerified: (reply: MfaVerifyResponse) => void;
};

export function MfaStep({ loginResponse: { nextActionId = "", maskedPhoneNumber }, username, onVerified }: Props) {
  const [currentView, setCurrentView] = useState<"enterCode" | "resendCode">("enterCode");
  const [sendCode] = usePostUsersMfasendtokenV1Mutation();
  // A failure goes untold: whoever gets no code asks for another.
  useOnceFor(nextActionId, () => sendCode({ nextActionId }));

  const step = { nextActionId, account: { username, maskedPhoneNumber } };
  if (currentView === "resendCode") return <MfaResendCodeView {...step} onSent={() => setCurrentView("enterCode")} />;
  return <MfaEnterCodeView {...step} onVerified={onVerified} onResend={() => setCurrentView("resendCode")} />;
}
