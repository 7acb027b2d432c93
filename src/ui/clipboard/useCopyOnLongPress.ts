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
  const pressTimer = useRef<number>(undefined);
  const noticeTimer = useRef<number>(undefined);

  useEffect(
    () => () => {
      clearTimeout(pressTimer.current);
      clearTimeout(noticeTimer.current);
    },
    [],
  );

  async function copyToClipboard() {
    if (!value || !(await copyText(value, forceNative || (isNative && !forceBrowser)))) return;
    setShowCopied(true);
    clearTimeout(noticeTimer.current);
    noticeTimer.current = window.setTimeout(() => setShowCopied(false), COPIED_NOTICE_MS);
  }

  function endPress(event: SyntheticEvent) {
    if (!isMobile) return;
    event.stopPropagation();
    clearTimeout(pressTimer.current);
  }

  function startPress(event: SyntheticEvent) {
    endPress(event);
    if (!isMobile) return;
    pressTimer.current = window.setTimeout(copyToClipboard, LONG_PRESS_MS);
    // A finger that drags the page stays down as long as one that presses.
    document.addEventListener("scroll", () => clearTimeout(pressTimer.current), { capture: true, once: true });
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
