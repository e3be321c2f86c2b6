CREATE PROCEDURE close_old_orders(IN days INT, OUT closed INT)
BEGIN
  DECLARE done TINYINT DEFAULT 0;
  DECLARE order_no INT;
  DECLARE old_orders CURSOR FOR SELECT id FROM orders WHERE placed_at < NOW() - INTERVAL days DAY;
  DECLARE CONTINUE HANDLER FOR NOT FOUND SET done = 1;
  OPEN old_orders;
  REPEAT
    FETCH old_orders INTO order_no;
    SELECT | FROM customers c JOIN orders o ON o.customer_id = c.id WHERE o.id = order_no;
  UNTIL done END REPEAT;
END;
