import { type SyntheticEvent, useEffect, useRef, useState } from "react";
import { copyText } from "~/services/phone/copyText";
import { usePlatform } from "~/services/phone/platform";
import { useIsBelowMd } from "../theme/useIsBelowMd";

const LONG_PRESS_MS = 800;
const COPIED_NOTICE_MS = 1000;

type Options = { value?: string | null; forceBrowser?: boolean; forceNative?: boolean };

/** Copies `value` by a long press on phones or a click on desktops. Show "Copied!" while `showCopied` is set. */
export function useCopyOnLongPress({ value, forceBrowser = false, forceNative = false }: Options) {
  const [isMobile] = useIsBelowMd();
  const [isNative] = usePlatform();
  const [isHovered, setIsHovered] = useState(false);
  const [showCopied, setShowCopied] = useState(false);
  const pressedAt = useRef(Number.NaN);
  const noticeTimer = useRef<number>(undefined);

  useEffect(() => () => clearTimeout(noticeTimer.current), []);

  async function copyToClipboard() {
    if (!value || !(await copyText(value, forceNative || (isNative && !forceBrowser)))) return;
    setShowCopied(true);
    clearTimeout(noticeTimer.current);
    noticeTimer.current = window.setTimeout(() => setShowCopied(false), COPIED_NOTICE_MS);
  }

  function startPress(event: SyntheticEvent) {
    if (!isMobile) return;
    event.stopPropagation();
    pressedAt.current = Date.now();
    // A finger that drags the page stays down as long as one that presses.
    document.addEventListener("scroll", () => (pressedAt.current = Number.NaN), { capture: true, once: true });
  }

  function endPress(event: SyntheticEvent) {
    if (!isMobile) return;
    event.stopPropagation();
    // Not before the finger lifts: Safari lets no timer copy.
    if (event.type === "touchend" && Date.now() - pressedAt.current >= LONG_PRESS_MS) copyToClipboard();
  }

  return {
    isMobile,
    isHovered: isHovered && !isMobile,
    showCopied,
    copyToClipboard,
    handleCopyToClipboard: () => void copyToClipboard(),
    handleTouchStart: startPress,
    handleTouchEnd: endPress,
    handleMouseEnter: () => setIsHovered(!isMobile),
    handleMouseLeave: () => setIsHovered(false),
    handleClick: (event: SyntheticEvent) => event.stopPropagation(),
  };
}
