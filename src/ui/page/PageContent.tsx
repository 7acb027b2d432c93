import { styled } from "@mui/material/styles";
import type { ComponentProps, ReactNode } from "react";
import { LegacyForm, type LegacyFormProps } from "../older/form/LegacyForm";
import { classNames } from "../theme/namedTokens";
import { flexColumnGrow, mediaQueries, zIndexLayers } from "../theme/ThemeTokens";
import { keepsFocusInSight } from "./keepsFocusInSight";

const Frame = styled("div")(({ theme }) => ({
  ...flexColumnGrow,
  height: "100%",
  overflow: "auto",
  // A sticky footer can't leave its parent, so the form has to be as long as the body.
  "& > form": { height: "auto", flexShrink: 0 },
  "& .pageContent__body": { flexGrow: 1, paddingBottom: 16 },
  "& .pageContent__footer": {
    position: "sticky",
    bottom: 0,
    zIndex: zIndexLayers.cards,
    backgroundColor: theme.palette.background.default,
    "&:not(:empty)": { borderTop: `1px solid ${theme.palette.divider}` },
  },
  [mediaQueries.forPhoneOnly]: { ".isIOS & .pageContent__body": { overflowY: "scroll" } },
}));

type Props<Values> = Omit<ComponentProps<typeof Frame>, "onSubmit"> &
  Pick<LegacyFormProps<Values>, "onSubmit"> & { footer?: ReactNode; bodyClass?: string };

/** A scrolling body over a sticky footer; with `onSubmit`, both stand in a `LegacyForm`. */
export function PageContent<Values = Record<string, unknown>>({
  children,
  footer,
  onSubmit,
  className,
  bodyClass,
  ...props
}: Props<Values>) {
  const page = (
    <>
      <div className={classNames("pageContent__body", bodyClass)}>{children}</div>
      <div ref={keepsFocusInSight} className="pageContent__footer">
        {footer}
      </div>
    </>
  );
  return (
    <Frame className={classNames("pageContent", className)} {...props}>
      {onSubmit ? <LegacyForm onSubmit={onSubmit}>{page}</LegacyForm> : page}
    </Frame>
  );
}
