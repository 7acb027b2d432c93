/*
 * Lays out a page as an optional header, a growing body and a footer that stays at the bottom.
 * Body and footer are built once as `page`, which then goes either into a `FormV2` or straight
 * into the wrapper, depending on `onSubmit`.
 */
import Box from "@mui/material/Box";
import { styled } from "@mui/material/styles";
import type { ComponentProps, ReactNode } from "react";
import type { FieldValues } from "react-hook-form";
import { FormV2, type FormV2Props } from "../../form/FormV2";
import { flexColumnGrow, mediaQueries, zIndexLayers } from "../../theme/ThemeTokens";

/**
 * The form stands between the wrapper and the body, so it needs the same growing column; otherwise
 * the body could not fill the height.
 */
const Wrapper = styled("div", { name: "FormPage" })({
  ...flexColumnGrow,
  minHeight: "100%",
  "& > .FormPage__form": flexColumnGrow,
  "& .FormPage__footer": { position: "sticky", bottom: 0, zIndex: zIndexLayers.cards + 1 },
});

/**
 * Taking up the spare height pushes the footer down to the bottom when the content is short.
 */
const Body = styled("div")({ flexGrow: 1, padding: "2rem", [mediaQueries.forPhoneOnly]: { padding: "1rem" } });

/**
 * The div's own `onSubmit` is left out because the name is used here for a handler of the form's
 * values.
 */
type Props<Values extends FieldValues> = Omit<ComponentProps<"div">, "onSubmit"> &
  Pick<FormV2Props<Values>, "values"> & {
    onSubmit?: FormV2Props<Values>["onSuccess"];
    /**
     * Like `values`, this has no effect without `onSubmit`.
     */
    useFormMethods?: FormV2Props<Values>["formContext"];
    /** The page's title. It stands outside the form, so that the page can be left during a save. */
    header?: ReactNode;
    footer?: ReactNode;
    noPadding?: boolean;
  };

/** A padded body over a sticky footer; with `onSubmit`, both stand in a `FormV2`. */
export function FormPage<Values extends FieldValues>(props: Props<Values>) {
  const { children, header, footer, noPadding, onSubmit, useFormMethods, values, ...wrapperProps } = props;
  const page = (
    <>
      <Body className="FormPage__body" style={noPadding ? { padding: 0 } : undefined}>
        {children}
      </Body>
      <div className="FormPage__footer">{footer}</div>
    </>
  );
  return (
    <Wrapper {...wrapperProps}>
      {header && <Box sx={{ py: 3 }}>{header}</Box>}
      {onSubmit ? (
        <FormV2 className="FormPage__form" autoComplete="on" onSuccess={onSubmit} formContext={useFormMethods} values={values}>
          {page}
        </FormV2>
      ) : (
        page
      )}
    </Wrapper>
  );
}
