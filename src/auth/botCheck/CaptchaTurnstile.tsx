import { DEFAULT_SCRIPT_ID, Turnstile } from "@marsidev/react-turnstile";
import Alert from "@mui/material/Alert";
import { type Ref, useImperativeHandle, useRef, useState } from "react";
import { currentEnvironmentName, Environment, getEnvironmentValue } from "~/services/environment";
import { removeScript } from "~/services/loadScript";
import { type BotCheckWidget, LocalBotCheck } from "./LocalBotCheck";

export type CaptchaHandle = {
  /** Reports nothing through `setTurnstileToken`: a caller that keeps the token empties its own copy. */
  reset: () => void;
  execute: () => void;
  getResponse: () => string | undefined;
  isExpired: () => boolean;
};

type Props = {
  /** Hears each new token, and the empty text when the check fails or the token expires. */
  setTurnstileToken: (token: string) => void;
  ref?: Ref<CaptchaHandle>;
};

// Some networks and browsers keep its script out, and the form could not be sent without a word.
const BLOCKED_TEXT = "The security verification could not be loaded. Please check your connection and load this page again.";

/** The bot check's widget. A token is good for one request. Without a site key only the local service hands any out. */
export function CaptchaTurnstile({ setTurnstileToken, ref }: Props) {
  const drawnWidget = useRef<BotCheckWidget>(undefined);
  const boundWidget = useRef<BotCheckWidget>(undefined);
  const heldToken = useRef("");
  const [isBlocked, setIsBlocked] = useState(false);
  const [scriptOptions] = useState(() => ({
    onError() {
      // Its tag would keep the next form from noticing.
      removeScript(DEFAULT_SCRIPT_ID);
      setIsBlocked(true);
    },
  }));

  useImperativeHandle(ref, () => ({
    reset() {
      boundWidget.current?.reset();
      heldToken.current = "";
    },
    execute: () => boundWidget.current?.execute(),
    getResponse: () => heldToken.current || undefined,
    isExpired: () => boundWidget.current?.isExpired() ?? false,
  }));

  function hold(token: string) {
    if (token) boundWidget.current = drawnWidget.current;
    heldToken.current = token;
    setTurnstileToken(token);
  }

  const wiring = {
    ref(widget: BotCheckWidget | null | undefined) {
      drawnWidget.current = widget ?? undefined;
    },
    onSuccess: hold,
    onError: () => hold(""),
  };

  const siteKey = getEnvironmentValue("BOT_CHECK_SITE_KEY");
  if (isBlocked) return <Alert severity="error">{BLOCKED_TEXT}</Alert>;
  if (siteKey) return <Turnstile siteKey={siteKey} {...wiring} onExpire={() => hold("")} scriptOptions={scriptOptions} />;
  return currentEnvironmentName() === Environment.LOCAL ? <LocalBotCheck {...wiring} /> : null;
}
