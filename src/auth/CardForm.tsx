import Box from "@mui/material/Box";
import type { ReactNode } from "react";
import type { FieldValues, UseFormReturn } from "react-hook-form";
import { FormActions } from "~/ui/form/FormActions";
import { FormV2 } from "~/ui/form/FormV2";
import { Footer } from "~/ui/older/form/Footer";
import { FormPage } from "~/ui/older/form/FormPage";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import { UnauthenticatedPath } from "./UnauthenticatedPath";

type Props<Values extends FieldValues> = {
  /** The page's own controller, so that what was typed survives a flag that arrives late and changes the frame. */
  form: UseFormReturn<Values>;
  isLegacy: boolean;
  onSubmit: (values: Values) => unknown;
  confirmButtonContent?: string;
  confirmButtonDisabled?: boolean;
  children: ReactNode;
};

/** A form in the sign-in card, in the frame of either generation. "Cancel" goes one step back, or to the login after a link from outside. */
export function CardForm<Values extends FieldValues>({ form, isLegacy, onSubmit, children, ...confirmButton }: Props<Values>) {
  const { goBackOr } = useLeaveScreen();
  const buttons = { ...confirmButton, onCancel: () => goBackOr(UnauthenticatedPath.LoginPath) };

  if (isLegacy) {
    return (
      <Box sx={{ "& .Footer__wrapper": { px: 0, py: 3, mt: 2, mb: -3 } }}>
        <FormPage noPadding useFormMethods={form} onSubmit={onSubmit} footer={<Footer shadowless {...buttons} />}>
          {children}
        </FormPage>
      </Box>
    );
  }
  return (
    <FormV2 formContext={form} onSuccess={onSubmit}>
      {children}
      <FormActions rightAligned {...buttons} sx={{ pb: 0 }} />
    </FormV2>
  );
}
