import Box from "@mui/material/Box";
import { styled } from "@mui/material/styles";
import type { ComponentProps, ReactNode } from "react";
import { LegacyForm, type LegacyFormProps } from "../older/form/LegacyForm";
import { classNames } from "../theme/namedTokens";
import { flexColumnGrow, formFootPadding, mediaQueries, zIndexLayers } from "../theme/ThemeTokens";

const Frame = styled("div")(({ theme }) => ({
  ...flexColumnGrow,
  height: "100%",
  overflow: "auto",
  ...formFootPadding,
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
  Pick<LegacyFormProps<Values>, "onSubmit"> & {
    /** The page's title. It stands outside the form, so that the page can be left during a save. */
    header?: ReactNode;
    footer?: ReactNode;
    bodyClass?: string;
  };

/** A scrolling body over a sticky footer; with `onSubmit`, both stand in a `LegacyForm`. */
export function PageContent<Values = Record<string, unknown>>({
  children,
  header,
  footer,
  onSubmit,
  className,
  bodyClass,
  ...props
}: Props<Values>) {
  const page = (
    <>
      <div className={classNames("pageContent__body", bodyClass)}>{children}</div>
      <div className="pageContent__footer">{footer}</div>
    </>
  );
  return (
    <Frame className={classNames("pageContent", className)} {...props}>
      {header && <Box sx={{ py: 3 }}>{header}</Box>}
      {onSubmit ? <LegacyForm onSubmit={onSubmit}>{page}</LegacyForm> : page}
    </Frame>
  );
}
