import { useRef, useState } from "react";
import type { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { type CaptchaHandle, CaptchaTurnstile } from "./CaptchaTurnstile";

/** The bot check of one form, in force while `flag` is on. */
export function useBotCheck(flag: FeatureFlag) {
  const [isEnforced] = useSplitTreatment(flag);
  const [token, setToken] = useState("");
  const captcha = useRef<CaptchaHandle>(null);

  return {
    widget: isEnforced && <CaptchaTurnstile ref={captcha} setTurnstileToken={setToken} />,
    /** Whether the request must still wait for a token. */
    isMissing: isEnforced && !token,
    /** To be spread into the request's body. */
    requestField: isEnforced ? { "cf-turnstile-response": token } : {},
    /** For after a request, which uses the token up even when it fails. */
    startOver() {
      captcha.current?.reset();
      setToken("");
    },
  };
}
