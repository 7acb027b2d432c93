import { useEffect, useEffectEvent, useRef } from "react";
import { useLocation, useNavigate } from "react-router";
import { onBackButton } from "~/services/phone/backButton";

const CAMERA_HASH = "#!camera";

/** Gives the open scanner a history entry of its own, so that going back, by button or by swipe, closes it and keeps the page. */
export function useCloseOnBack(isOpen: boolean, close: () => void) {
  const { pathname, search, hash, state } = useLocation();
  const navigate = useNavigate();
  const isOnEntry = hash === CAMERA_HASH;
  const before = useRef({ isOpen: false, isOnEntry });
  const closeView = useEffectEvent(close);

  useEffect(() => (isOpen ? onBackButton(() => closeView()) : undefined), [isOpen]);

  useEffect(() => {
    const was = before.current;
    before.current = { isOpen, isOnEntry };
    if (isOpen && !was.isOpen && !hash) navigate({ pathname, search, hash: CAMERA_HASH }, { state });
    else if (!isOpen && was.isOpen && isOnEntry) navigate(-1);
    else if (isOpen && was.isOnEntry && !isOnEntry) closeView();
  });
}
