/*
 * Leads through the two-factor setup in three screens on one route: password, delivery settings,
 * test code. The current screen is in state, so a reload starts again at the password.
 */
import { useState } from "react";
import { useNavigate } from "react-router";
import { RoutePath } from "~/services/session/RoutePath";
import { useUserDetails } from "~/services/session/UserDetailsContext";
import { currentDelivery, type Delivery } from "../twoFactorRules";
import { DeliveryForm } from "./DeliveryForm";
import { VerifyPasswordPage } from "./VerifyPasswordPage";
import { VerifyTestCodePage } from "./VerifyTestCodePage";

/**
 * The later screens can't exist without a delivery, so it travels with the screen's name.
 */
type Screen = { name: "password" } | { name: "settings" | "testCode"; delivery: Delivery };

export function VerificationCodeSettingsPage() {
  const navigate = useNavigate();
  const user = useUserDetails();
  const [screen, setScreen] = useState<Screen>({ name: "password" });
  // Replaces the history entry, so that the Back button doesn't lead into the finished flow.
  const leave = () => void navigate(RoutePath.userSettings.base, { replace: true });

  switch (screen.name) {
    case "password":
      return (
        <VerifyPasswordPage onVerifiedPassword={() => setScreen({ name: "settings", delivery: currentDelivery(user) })} onCancel={leave} />
      );
    case "settings":
      return <DeliveryForm delivery={screen.delivery} onSent={(delivery) => setScreen({ name: "testCode", delivery })} onLeave={leave} />;
    // Going back keeps the delivery just sent, and the settings open with it rather than with the
    // one on record.
    case "testCode":
      return (
        <VerifyTestCodePage delivery={screen.delivery} onNavigateBack={() => setScreen({ ...screen, name: "settings" })} onLeave={leave} />
      );
  }
}
