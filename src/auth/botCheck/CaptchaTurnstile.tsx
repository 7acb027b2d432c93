import { Turnstile } from "@marsidev/react-turnstile";
import { type Ref, useImperativeHandle, useRef } from "react";
import { currentEnvironmentName, Environment, getEnvironmentValue } from "~/services/environment";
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

/** The bot check's widget. A token is good for one request. Without a site key only the local service hands any out. */
export function CaptchaTurnstile({ setTurnstileToken, ref }: Props) {
  const drawnWidget = useRef<BotCheckWidget>(undefined);
  const boundWidget = useRef<BotCheckWidget>(undefined);
  const heldToken = useRef("");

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
  if (siteKey) return <Turnstile siteKey={siteKey} {...wiring} onExpire={() => hold("")} />;
  return currentEnvironmentName() === Environment.LOCAL ? <LocalBotCheck {...wiring} /> : null;
}
